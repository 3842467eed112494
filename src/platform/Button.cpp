/*
 * Turns a button's state into what the player sees. Enabling, choosing, changing the look and
 * pointer events all go through `showPressed()`, which picks the face from the current fields and
 * shifts the children. `enabled_`, `chosen_` and `look_` must therefore be set before that call.
 */
#include "platform/Button.h"

#include "platform/ArtError.h"
#include "platform/TextField.h"
#include "platform/Theme.h"

Button::Button(const ButtonLook* look, double width, double height, const std::string& colors) : look_(look)
{
    declared = {0, 0, width, height};
    children_take_pointer = false;
    if (look_)
        face_ = &make<Panel>(look_->up, width, height, colors);
    else
        make<Area>(width, height);
}

void Button::enable(bool enabled)
{
    constexpr double dimmed = 0.55;
    enabled_ = takes_pointer = enabled;
    showPressed(false);
    // The face isn't dimmed, because `showPressed()` has already picked its look.
    for (const auto& child : children())
        if (child.get() != face_) child->alpha = enabled ? 1 : dimmed;
}

void Button::choose(bool chosen)
{
    chosen_ = chosen;
    showPressed(pressed_);
}

void Button::setLook(const std::string& look)
{
    look_ = Theme::button(look);
    if (!look_) throw ArtError("the theme has no button \"" + look + "\"");
    showPressed(pressed_);
}

void Button::setLabel(std::string_view text)
{
    dynamic_cast<TextField&>(*find("label")).setText(text);
}

void Button::dispatch(Event& event)
{
    if (event.type == On::Press) showPressed(true);
    if (event.type == On::Release || event.type == On::RollOut) showPressed(false);
    Container::dispatch(event);
}

void Button::showPressed(bool pressed)
{
    constexpr double depth = 2; ///< how far the button moves down while it is pressed
    pressed_ = pressed;
    if (!look_) return;
    // The order matters: a chosen button keeps its chosen look even while it is pressed or
    // disabled. A disabled button whose look has no `disabled` entry stays `up`.
    face_->setLook(chosen_                               ? look_->chosen
                   : pressed                             ? look_->down
                   : enabled_ || look_->disabled.empty() ? look_->up
                                                         : look_->disabled);
    for (const auto& child : children()) child->nudge = {0, pressed ? depth : 0.0};
}

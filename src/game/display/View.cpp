/*
 * Puts a screen on its layer and takes it off again. `enter()` adds it and then calls
 * `activate()`, which passes the arguments. `exit()` reverses this and finally runs the callbacks
 * collected by `whenGone()`.
 */
#include "game/display/View.h"

#include <utility>

#include "game/common/InterDevice.h"
#include "game/common/SoundControl.h"
#include "game/data/Changes.h"
#include "game/display/Tooltip/CTooltip.h"
#include "platform/Stage.h"

void View::enter(Container& layer, const Activation& activation)
{
    if (!prop->is_toast) Stage::changedUnderFinger();
    layer.add(shared_from_this());
    onAdded();
    activate(activation);
}

void View::activate(const Activation& activation)
{
    if (!prop->tracked_as.empty()) InterDevice::call_google_analytics_send_tracker.update(prop->tracked_as);
    if (prop->tracked_twice) InterDevice::call_google_analytics_send_tracker_tessaly.update(prop->tracked_as);
    activation(*this);
    seen_changes = Changes::count;
}

void View::gotoClose()
{
    SoundControl::play("btn_click2");
    close();
}

void View::whenGone(Then<> next)
{
    if (!shown()) return next();
    next_.push_back(std::move(next));
}

void View::exit()
{
    if (!prop->is_toast) Stage::changedUnderFinger();
    // The layer may hold the last other reference, so this one keeps the screen alive until the
    // callbacks have run.
    const auto kept = shared_from_this();
    for (const auto& child : children()) // hide tooltips: they would be outdated when the screen opens again
        if (const auto tooltip = dynamic_cast<CTooltip*>(child.get())) tooltip->Hide();
    onDeactivated();
    if (parent()) parent()->remove(*this);
    onRemoved();
    // Empties the list first, so a callback can reopen this screen and register new callbacks for
    // its next exit.
    for (const auto& next : std::exchange(next_, {})) next();
}

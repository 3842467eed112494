#include "platform/InputField.h"

#include <cairo.h>
#include <glib.h>

#include "platform/Canvas.h"
#include "platform/Stage.h"
#include "platform/TextLayout.h"

namespace {

constexpr double blink_milliseconds = 500, caret_width = 2;

std::size_t after(const std::string& text, std::size_t place)
{
    return place >= text.size() ? text.size() : std::size_t(g_utf8_next_char(text.c_str() + place) - text.c_str());
}

std::size_t before(const std::string& text, std::size_t place)
{
    return place == 0 ? 0 : std::size_t(g_utf8_prev_char(text.c_str() + place) - text.c_str());
}

} // namespace

bool InputField::on_screen_keyboard = false;

InputField::InputField(double width, double height, TextLook look) : TextField(width, height, std::move(look))
{
    look_.wrap = look_.fit = false;
    clips_ = true;
}

InputField::~InputField()
{
    if (Stage::focus() == this) Stage::focus(nullptr);
}

bool InputField::accepts(std::string_view letter) const
{
    if (static_cast<unsigned char>(letter[0]) < 32) return false;
    if (allowed.empty()) return true;
    for (std::size_t i = 0; i < allowed.size(); ++i) {
        const bool is_range = i + 2 < allowed.size() && allowed[i + 1] == '-';
        if (letter.size() == 1 && letter[0] >= allowed[i] && letter[0] <= allowed[is_range ? i + 2 : i]) return true;
        if (is_range) i += 2;
    }
    return false;
}

void InputField::typed(std::string_view input)
{
    composing("");
    std::string text = this->text();
    std::size_t caret = std::min(caret_, text.size());
    const std::string letters(g_utf8_validate(input.data(), gssize(input.size()), nullptr) ? input : "");
    for (std::size_t at = 0, next; at < letters.size(); at = next) {
        next = after(letters, at);
        const std::string letter = letters.substr(at, next - at);
        const bool full = max_chars > 0 && g_utf8_strlen(text.c_str(), -1) >= max_chars;
        if (full || !accepts(letter)) continue;
        text.insert(caret, letter);
        caret += letter.size();
    }
    if (text != this->text()) edit(text, caret);
}

void InputField::composing(std::string_view input)
{
    std::string text = this->text();
    const std::size_t caret = std::min(caret_, text.size());
    if (!composition_.empty()) text.erase(caret, composition_.size());
    composition_ = input;
    text.insert(caret, composition_);
    setText(text);
    showCaret();
}

void InputField::key(Key key)
{
    std::string text = this->text();
    const std::size_t caret = std::min(caret_, text.size());
    switch (key) {
    case Key::Left:
        caret_ = before(text, caret);
        break;
    case Key::Right:
        caret_ = after(text, caret);
        break;
    case Key::Home:
        caret_ = 0;
        break;
    case Key::End:
        caret_ = text.size();
        break;
    case Key::Backspace:
        if (caret > 0) edit(text.erase(before(text, caret), caret - before(text, caret)), before(this->text(), caret));
        break;
    case Key::Delete:
        if (caret < text.size()) edit(text.erase(caret, after(text, caret) - caret), caret);
        break;
    case Key::Enter:
        return Stage::focus(nullptr);
    }
    showCaret();
}

void InputField::edit(std::string text, std::size_t caret)
{
    setText(text);
    caret_ = caret;
    showCaret();
    announce(On::Edited);
}

void InputField::focused(bool has_focus)
{
    has_focus_ = has_focus;
    if (has_focus) {
        caret_ = text().size();
        showCaret();
    } else {
        typed(std::string(composition_)); // the last syllable counts, though the input method waits for more
        blink_.cancel();
        caret_seen_ = false;
        scrolled_ = 0;
    }
    announce(has_focus ? On::FocusIn : On::FocusOut);
    if (on_screen_keyboard) announce(has_focus ? On::KeyboardShown : On::KeyboardHidden);
}

void InputField::announce(On type)
{
    Event event{type, *this, Stage::pointer()};
    DisplayObject::tell(event);
}

void InputField::tell(Event& event)
{
    if (event.type == On::Press) {
        Stage::focus(this);
        if (!text().empty()) caret_ = layout().byteAt({fromStage(event.stage).x + scrolled_, 0});
        showCaret();
    }
    TextField::tell(event);
}

void InputField::showCaret()
{
    if (!has_focus_) return;
    caret_seen_ = true;
    blink_ = Clock::every(blink_milliseconds, [this] { caret_seen_ = !caret_seen_; });
    const double x = text().empty() ? 0 : layout().caret(std::min(caret_ + composition_.size(), text().size())).x;
    scrolled_ = std::clamp(scrolled_, std::max(0.0, x - width_ + caret_width), x);
}

Rect InputField::caretPlace() const
{
    const double line = look_.size * 1.2, top = look_.middle ? (height_ - line) / 2 : 0;
    double x = look_.align == TextLook::Align::Center ? width_ / 2 : look_.align == TextLook::Align::Right ? width_ : 0;
    if (!text().empty()) {
        const double room = width_ - layout().width;
        x = layout().caret(std::min(caret_ + composition_.size(), text().size())).x - scrolled_;
        if (look_.align == TextLook::Align::Center) x += room / 2;
        if (look_.align == TextLook::Align::Right) x += room;
    }
    return {std::min(x, width_ - caret_width), top, caret_width, line};
}

Rect InputField::caretOnStage() const
{
    return stageSpace().around(caretPlace());
}

void InputField::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    TextField::draw(canvas, to_stage, alpha);
    if (!caret_seen_) return;
    if (!caret_picture_) {
        cairo_surface_t* dot = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 1, 1);
        *reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(dot)) = 0xff000000 | look_.color;
        cairo_surface_mark_dirty(dot);
        caret_picture_ = std::make_shared<Picture>(dot, 1, true);
    }
    canvas.show(caret_picture_, caretPlace(), to_stage, alpha);
}

/*
 * Edits text, caret and selection as byte positions in UTF-8 text. Typed and pasted input passes
 * the filter in `acceptedOf`, then `edit` stores the new text, moves the caret and announces the
 * change; deletions go straight to `edit`. Text that an input method is composing is already part
 * of the field's text: it begins at `caret_` and is `composition_.size()` bytes long, so whatever
 * needs the visible caret adds that length. `showCaret` follows each move of the caret, restarting
 * the blinking and scrolling the text. Gaining the focus puts the caret at the end, and losing it
 * commits the composition and drops the selection.
 */
#include "platform/InputField.h"

#include <cairo.h>
#include <glib.h>

#include "platform/Canvas.h"
#include "platform/Clipboard.h"
#include "platform/Stage.h"
#include "platform/TextLayout.h"

namespace {

constexpr double blink_milliseconds = 500, caret_width = 2, second_tap_milliseconds = 400;

// Steps over whole characters, so that the caret doesn't land inside a UTF-8 sequence: in "é",
// which takes two bytes, 0 leads to 2. The end of the text leads to itself.
std::size_t after(const std::string& text, std::size_t place)
{
    return place >= text.size() ? text.size() : std::size_t(g_utf8_next_char(text.c_str() + place) - text.c_str());
}

std::size_t before(const std::string& text, std::size_t place)
{
    return place == 0 ? 0 : std::size_t(g_utf8_prev_char(text.c_str() + place) - text.c_str());
}

// The caller must keep `place` inside the text. Comparing single bytes is enough, because a space
// or newline byte can't be part of a longer UTF-8 character.
bool isGap(const std::string& text, std::size_t place)
{
    return text[place] == ' ' || text[place] == '\n';
}

// Skips gaps first and then the word: in "one two ", 8 leads to 4, the start of "two".
std::size_t wordBefore(const std::string& text, std::size_t place)
{
    while (place > 0 && isGap(text, place - 1)) --place;
    while (place > 0 && !isGap(text, place - 1)) --place;
    return place;
}

// Stops at the end of a word, not at the start of the next one: in "one two", 3 leads to 7.
std::size_t wordAfter(const std::string& text, std::size_t place)
{
    while (place < text.size() && isGap(text, place)) ++place;
    while (place < text.size() && !isGap(text, place)) ++place;
    return place;
}

// Only one field can wait; a later call replaces the earlier field. The destructor clears the
// pointer.
InputField* awaits_typing = nullptr; ///< the field that called `focusWhenTyping()`

// Makes a single opaque pixel, which `draw` and `underline` stretch into the caret, the selection
// and the underline.
std::shared_ptr<Picture> dotOf(std::uint32_t color)
{
    cairo_surface_t* dot = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 1, 1);
    *reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(dot)) = 0xff000000 | color;
    // Cairo must be told that the pixels were written without its drawing functions.
    cairo_surface_mark_dirty(dot);
    return std::make_shared<Picture>(dot, 1, true);
}

} // namespace

bool InputField::on_screen_keyboard = false;

InputField::InputField(double width, double height, TextLook look, Lines lines)
    : TextField(width, height, std::move(look)), has_lines_(lines == Many)
{
    look_.wrap = has_lines_;
    look_.fit = false;
    clips_ = true;
}

InputField::~InputField()
{
    listeners_.clear(); // the screen that listens is destroyed before its parts
    // Both pointers to this field have to go, or the next key would reach a destroyed object.
    if (Stage::focus() == this) Stage::focus(nullptr);
    if (awaits_typing == this) awaits_typing = nullptr;
}

void InputField::focusWhenTyping()
{
    awaits_typing = this;
}

KeyTarget* InputField::typingTarget()
{
    InputField* field = awaits_typing;
    if (Stage::focus() || !field || on_screen_keyboard) return Stage::focus();
    // Tests the centre of the field: if the stage finds another object there, the field counts as
    // covered and nobody receives the letter.
    return Stage::root().at(field->toStage({field->width_ / 2, field->height_ / 2})) == field ? field : nullptr;
}

// The composition is cleared before the caret moves, because `showCaret` adds its length to the
// caret. Unlike `edit`, this doesn't send On::Edited.
void InputField::setText(std::string_view text)
{
    composition_.clear();
    TextField::setText(text);
    moveTo(text.size(), false);
}

void InputField::setHint(const std::string& text, const TextFormat& format)
{
    TextLook look = look_;
    look.wrap = look.fit = true;
    hint_ = std::make_shared<TextField>(width_, height_, look);
    hint_->setFormat(format);
    hint_->setMarkup(text);
}

bool InputField::hasFocus() const
{
    return Stage::focus() == this;
}

// Puts caret and mark in order, since a selection can grow in either direction, and limits both to
// the text: caret 5 and mark 2 in a text of 4 bytes give 2 to 4.
InputField::Range InputField::range() const
{
    const std::size_t end = text().size();
    return {std::min({caret_, mark_, end}), std::min(std::max(caret_, mark_), end)};
}

std::string InputField::marked() const
{
    const auto [start, end] = range();
    return text().substr(start, end - start);
}

// Expects one whole character. Line breaks depend only on the kind of field, not on `allowed`. In
// "0-9a", the first three characters form a range and "a" stands for itself; a "-" at the end is
// an ordinary character. Once `allowed` is set, characters longer than one byte are refused.
bool InputField::accepts(std::string_view letter) const
{
    if (letter == "\n") return has_lines_;
    if (static_cast<unsigned char>(letter[0]) < 32) return false;
    if (allowed.empty()) return true;
    for (std::size_t i = 0; i < allowed.size(); ++i) {
        const bool is_range = i + 2 < allowed.size() && allowed[i + 1] == '-';
        if (letter.size() == 1 && letter[0] >= allowed[i] && letter[0] <= allowed[is_range ? i + 2 : i]) return true;
        if (is_range) i += 2;
    }
    return false;
}

/// Returns the characters of the input that the field accepts. `beside` is the text that stays in the field, and counts
/// towards the limit.
std::string InputField::acceptedOf(std::string_view input, const std::string& beside) const
{
    constexpr long most = 100'000; ///< the default limit, in characters

    // Counts characters, not bytes. With a limit of 10 and 8 characters beside the input, the
    // first two accepted characters fit. If the text is already over the limit, the room is
    // negative and nothing is accepted.
    long room = (max_chars > 0 ? max_chars : most) - g_utf8_strlen(beside.c_str(), -1);
    // Input that isn't valid UTF-8 is dropped as a whole, because `after` relies on well-formed
    // characters.
    const std::string letters(g_utf8_validate(input.data(), gssize(input.size()), nullptr) ? input : "");
    std::string accepted;
    for (std::size_t at = 0, next; at < letters.size() && room > 0; at = next) {
        next = after(letters, at);
        const std::string letter = letters.substr(at, next - at);
        if (!accepts(letter)) continue;
        accepted += letter;
        --room;
    }
    return accepted;
}

// Removes an unfinished composition first, so that the input takes its place. The selection is
// erased only in a copy: if no character is accepted, the selected text stays.
void InputField::typed(std::string_view input)
{
    composing("");
    std::string text = this->text();
    const auto [start, end] = range();
    text.erase(start, end - start);
    const std::string accepted = acceptedOf(input, text);
    if (!accepted.empty()) edit(text.insert(start, accepted), start + accepted.size());
}

/// Shows the text that an input method is composing at the caret. The selection is removed when the composition begins.
void InputField::composing(std::string_view input)
{
    if (composition_.empty() && input.empty()) return;
    std::string text = this->text();
    const auto [start, end] = range();
    // The first call removes the selection, and later calls remove the previous composition. With
    // "ab" and the caret at 2, "k" gives "abk"; "ka" then replaces one byte at 2 and gives "abka".
    text.erase(start, composition_.empty() ? end - start : composition_.size());
    composition_ = acceptedOf(input, text);
    text.insert(start, composition_);
    caret_ = mark_ = start;
    // The base class is called directly, because this class's `setText` would clear the
    // composition.
    TextField::setText(text);
    showCaret();
    announce(On::Edited);
}

// Up and Down aim at the middle of the neighbouring line: with a height of 20 and a leading of 4,
// Down looks 34 below the top of the caret. On the first line, Up leads to the start of the text;
// on the last, Down leads to its end. Home and End aim beyond the sides of the line.
std::size_t InputField::placeAfter(Key key, bool by_words) const
{
    const std::string& text = this->text();
    const std::size_t caret = std::min(caret_, text.size());
    const Rect place = layout().caret(caret);
    const double line = place.height + look_.leading;
    switch (key) {
    case Key::Left:
        return by_words ? wordBefore(text, caret) : before(text, caret);
    case Key::Right:
        return by_words ? wordAfter(text, caret) : after(text, caret);
    case Key::Up:
        return place.y < 1 ? 0 : layout().byteAt({place.x, place.y + place.height / 2 - line});
    case Key::Down:
        return place.y + line > layout().height - 1 ? text.size()
                                                    : layout().byteAt({place.x, place.y + place.height / 2 + line});
    case Key::Home:
        return by_words ? 0 : layout().byteAt({-1, place.y + place.height / 2});
    default:
        return by_words ? text.size() : layout().byteAt({layout().width + width_, place.y + place.height / 2});
    }
}

/// Ignores keys during a composition: they belong to the input method.
void InputField::key(Key key, Held held)
{
    if (!composition_.empty()) return;
    const auto [start, end] = range();
    switch (key) {
    case Key::Backspace:
    case Key::Delete:
        return remove(key, held.control);
    case Key::Enter:
        return enter();
    case Key::SelectAll:
        mark_ = 0;
        return moveTo(text().size(), true);
    case Key::Copy:
    case Key::Cut:
        // In a secret field, Cut is ignored as well, so it doesn't delete text that it can't copy.
        if (start == end || is_secret_) return;
        Clipboard::set(marked());
        if (key == Key::Cut) remove(Key::Delete, false);
        return;
    case Key::Paste:
        return typed(Clipboard::text());
    default:
        break;
    }
    // Without Shift, Left and Right end a selection at its edge instead of moving on: from 2 to 5,
    // Left gives 2 and Right gives 5.
    const bool leaves_mark = start != end && !held.shift && (key == Key::Left || key == Key::Right);
    moveTo(leaves_mark ? (key == Key::Left ? start : end) : placeAfter(key, held.control), held.shift);
}

// Without a selection, selects the neighbouring character or word first, so both cases share the
// same deletion. Backspace at the start of the text leaves the range empty, and no event is sent.
void InputField::remove(Key key, bool by_words)
{
    if (caret_ == mark_) mark_ = placeAfter(key == Key::Backspace ? Key::Left : Key::Right, by_words);
    const auto [start, end] = range();
    std::string text = this->text();
    if (start != end) edit(text.erase(start, end - start), start);
}

void InputField::enter()
{
    if (has_lines_) return typed("\n");
    if (listensTo(On::Entered)) return announce(On::Entered);
    Stage::focus(nullptr);
}

void InputField::edit(std::string text, std::size_t caret)
{
    TextField::setText(text);
    moveTo(caret, false);
    announce(On::Edited);
}

// If `marks` is true, the mark stays behind as the fixed end of the selection; otherwise the
// selection ends.
void InputField::moveTo(std::size_t caret, bool marks)
{
    caret_ = caret;
    if (!marks) mark_ = caret;
    showCaret();
}

void InputField::focused(bool has_focus)
{
    if (has_focus) {
        moveTo(text().size(), false);
    } else {
        if (!composition_.empty())
            typed(std::string(composition_)); // commits the composition, because the input method hasn't done so
        mark_ = caret_;
        moves_.stop();
        releases_.stop();
        // Has to follow the commit above, which can start the blinking again through `showCaret`.
        blink_.cancel();
        caret_seen_ = false;
        scrolled_ = {};
    }
    announce(has_focus ? On::FocusIn : On::FocusOut);
    if (on_screen_keyboard) announce(has_focus ? On::KeyboardShown : On::KeyboardHidden);
}

void InputField::announce(On type)
{
    Event event{type, *this, Stage::pointer()};
    DisplayObject::dispatch(event);
}

void InputField::dispatch(Event& event)
{
    if (event.type == On::Press) press(event.stage);
    TextField::dispatch(event);
}

std::size_t InputField::placeAt(Point own) const
{
    const Point corner = textCorner();
    return text().empty() ? 0 : layout().byteAt({own.x - corner.x, own.y - corner.y});
}

/// Moves the caret. A double tap selects a word, a triple tap selects everything, and a drag selects the text between
/// its start and the pointer. During a drag, the field may move to make room for the on-screen keyboard. This
/// doesn't change the selection.
void InputField::press(Point stage)
{
    const Point own = fromStage(stage);
    Stage::focus(this);
    // `typed` gets a copy, because it empties `composition_` before it reads its input.
    if (!composition_.empty()) typed(std::string(composition_));
    const std::size_t place = placeAt(own);
    const bool is_next = place == pressed_place_ && Clock::now() - pressed_at_ < second_tap_milliseconds;
    pressed_at_ = Clock::now();
    pressed_place_ = place;
    // The word selected by the second tap is still marked, which tells the third tap from the
    // second.
    if (is_next && caret_ != mark_) return key(Key::SelectAll);
    moveTo(place, false);
    if (is_next) {
        // Steps forward first, so that a tap on the start of a word finds this word: in "one two",
        // 4 becomes 5 and leads back to 4. From 4 itself, `wordBefore` would return 0.
        mark_ = wordBefore(text(), after(text(), place));
        return moveTo(wordAfter(text(), mark_), true);
    }
    moves_ = Listening(Stage::root(), On::Move, [this, own, stage] {
        const Point now = Stage::pointer();
        moveTo(placeAt({own.x + now.x - stage.x, own.y + now.y - stage.y}), true);
    });
    // Listens on the root, so that a release outside the field also ends the drag.
    releases_ = Listening(Stage::root(), On::Release, [this] {
        moves_.stop();
        releases_.stop();
    });
}

/// Shows the caret, and scrolls the text until the caret is visible.
void InputField::showCaret()
{
    if (!hasFocus()) return;
    caret_seen_ = true;
    // Each move starts a new interval, so the caret stays visible while it is moving.
    blink_ = Clock::every(blink_milliseconds, [this] { caret_seen_ = !caret_seen_; });
    const Rect caret = layout().caret(std::min(caret_ + composition_.size(), text().size()));
    // Scrolls only as far as needed. With a window of 100 and a caret from 150 to 152, 0 becomes
    // 52; if the caret then goes to 10, 52 becomes 10. The inner `std::max` keeps the limits in
    // order when the caret is larger than the window.
    const auto reveal = [](double moved, double from, double to, double window, double all) {
        return std::clamp(std::clamp(moved, to - window, std::max(from, to - window)), 0.0,
                          std::max(0.0, all - window));
    };
    if (has_lines_)
        scrolled_.y = reveal(scrolled_.y, caret.y, caret.y + caret.height, height_, layout().height);
    else
        scrolled_.x = reveal(scrolled_.x, caret.x, caret.x + caret_width, width_, layout().width + caret_width);
}

Rect InputField::caretPlace() const
{
    const Rect caret = layout().caret(std::min(caret_ + composition_.size(), text().size()));
    const Point corner = textCorner();
    // Keeps the caret inside the right edge: in a field 200 wide, it starts at 198 at most.
    return {std::min(corner.x + caret.x, width_ - caret_width), corner.y + caret.y, caret_width, caret.height};
}

Rect InputField::caretOnStage() const
{
    return stageSpace().around(caretPlace());
}

void InputField::underline(Canvas& canvas, const Transform& to_stage, double alpha)
{
    constexpr double thickness = 2;
    const Point corner = textCorner();
    for (const Rect& line : layout().linesOf(caret_, caret_ + composition_.size()))
        canvas.show(paint_, {corner.x + line.x, corner.y + line.y + line.height - thickness, line.width, thickness},
                    to_stage, alpha);
}

void InputField::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    constexpr double mark_alpha = 0.35, hint_alpha = 0.55;

    if (hint_ && text().empty() && !hasFocus()) return hint_->draw(canvas, to_stage, alpha * hint_alpha);
    if (hasFocus() && !paint_) paint_ = dotOf(look_.color);
    const Rect before = canvas.clipped();
    canvas.clip(to_stage.around(bounds()));
    // Drawn before the text, so that the selection lies behind the letters.
    if (const auto [start, end] = range(); hasFocus() && start != end)
        for (const Rect& line : layout().linesOf(start, end))
            canvas.show(paint_, {textCorner().x + line.x, textCorner().y + line.y, line.width, line.height}, to_stage,
                        alpha * mark_alpha);
    TextField::draw(canvas, to_stage, alpha);
    if (!composition_.empty()) underline(canvas, to_stage, alpha);
    canvas.unclip(before);
    if (caret_seen_) canvas.show(paint_, caretPlace(), to_stage, alpha);
}

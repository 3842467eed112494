#pragma once

#include "platform/Clock.h"
#include "platform/KeyTarget.h"
#include "platform/TextField.h"

/// A text field that the player types into. A press gives it the focus. It tells On::Edited at each change, On::Entered
/// when the player has done, FocusIn and FocusOut, and with these KeyboardShown and KeyboardHidden where the system has
/// a keyboard on the screen.
///
/// Text is marked with the pointer, with two taps on a word, or with the keys; it can be copied, cut and replaced.
class InputField : public TextField, public KeyTarget {
public:
    enum Lines { One, Many };

    InputField(double width, double height, TextLook look, Lines lines = One);
    ~InputField() override;

    static bool on_screen_keyboard;

    int max_chars = 0;   ///< 0: no limit
    std::string allowed; ///< characters and ranges such as "0-9"; empty: all

    void keepSecret() { is_secret_ = true; } ///< what is typed can't be read, nor copied
    /// Takes the place of all that was typed, and of what an input method still composes.
    void setText(std::string_view text) override;

    void setHint(const std::string& text, const TextFormat& format); ///< stands there while nothing is typed

    std::string marked() const; ///< what is selected

    void typed(std::string_view text) override;
    void composing(std::string_view text) override;
    bool isComposing() const override { return !composition_.empty(); }
    void key(Key key, Held held = {}) override;
    void focused(bool has_focus) override;
    Rect caretOnStage() const override;

    void tell(Event& event) override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    struct Range {
        std::size_t start, end;
    };

    Range range() const; ///< from caret to mark, within the text
    bool accepts(std::string_view letter) const;
    std::string acceptedOf(std::string_view input, const std::string& beside) const;
    std::size_t placeAfter(Key key, bool by_words) const;
    void remove(Key key, bool by_words);
    void enter();
    void edit(std::string text, std::size_t caret);
    void press(Point stage);
    void moveTo(std::size_t caret, bool marks);
    std::size_t placeAt(Point own) const;
    void announce(On type);
    void showCaret();
    void underline(Canvas& canvas, const Transform& to_stage, double alpha);
    Rect caretPlace() const;

    const bool has_lines_;
    std::size_t caret_ = 0, mark_ = 0; ///< in bytes; what lies between them is marked
    std::string composition_;          ///< stands in the text at the caret, not final yet
    bool has_focus_ = false, caret_seen_ = false;
    double pressed_at_ = 0; ///< when, and where in the text
    std::size_t pressed_place_ = 0;
    Clock::Timer blink_;
    Listening moves_, releases_;
    std::shared_ptr<TextField> hint_;
    std::shared_ptr<Picture> paint_;
};

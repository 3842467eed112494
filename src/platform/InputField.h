#pragma once

#include "platform/Clock.h"
#include "platform/KeyTarget.h"
#include "platform/TextField.h"

/// A text field for input. A press gives it the focus. It sends On::Edited when the player has changed the text, and
/// On::Entered when the player presses Enter in a field with a single line. It sends On::FocusIn and On::FocusOut, each
/// followed by On::KeyboardShown or On::KeyboardHidden if the system has an on-screen keyboard.
///
/// Text can be selected with the pointer, by a double tap on a word, or with the keys. It can be copied, cut and
/// replaced.
class InputField : public TextField, public KeyTarget {
public:
    enum Lines { One, Many };

    InputField(double width, double height, TextLook look, Lines lines = One);
    ~InputField() override;

    static bool on_screen_keyboard;

    /// Gives this field the focus when the player begins to type without having tapped a field. For a screen on which
    /// typing is the only thing to do. Has no effect on systems with an on-screen keyboard.
    void focusWhenTyping();
    /// Returns the receiver of the next letter: the focused field, or else the one that called `focusWhenTyping()`,
    /// unless a popup covers it.
    static KeyTarget* typingTarget();

    int max_chars = 0;   ///< most characters that the field accepts; 0 for the default limit
    std::string allowed; ///< characters and ranges such as "0-9"; empty allows all

    void keepSecret() { is_secret_ = true; } ///< hides the text, and prevents copying
    /// Replaces the whole text, including the text that an input method is composing.
    void setText(std::string_view text) override;

    void setHint(const std::string& text, const TextFormat& format); ///< shown while the field is empty and unfocused

    std::string marked() const; ///< the selected text

    void typed(std::string_view text) override;
    void composing(std::string_view text) override;
    bool isComposing() const override { return !composition_.empty(); }
    void key(Key key, Held held = {}) override;
    void focused(bool has_focus) override;
    Rect caretOnStage() const override;

    void dispatch(Event& event) override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    struct Range {
        std::size_t start, end;
    };

    bool hasFocus() const;
    Range range() const; ///< the selection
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
    std::size_t caret_ = 0, mark_ = 0; ///< positions in bytes; the text between `caret_` and `mark_` is selected
    std::string composition_;          ///< text at the caret that the input method may still change
    bool caret_seen_ = false;
    double pressed_at_ = 0;         ///< time of the last press
    std::size_t pressed_place_ = 0; ///< position of the last press in the text, in bytes
    Clock::Timer blink_;
    Listening moves_, releases_;
    std::shared_ptr<TextField> hint_;
    std::shared_ptr<Picture> paint_;
};

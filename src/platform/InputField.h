#pragma once

#include "platform/Clock.h"
#include "platform/KeyTarget.h"
#include "platform/TextField.h"

/// A text field that the player types into. A press gives it the focus. It tells On::Edited at each change, FocusIn and
/// FocusOut, and with these KeyboardShown and KeyboardHidden where the system has a keyboard on the screen.
class InputField : public TextField, public KeyTarget {
public:
    InputField(double width, double height, TextLook look);
    ~InputField() override;

    static bool on_screen_keyboard;

    int max_chars = 0;   ///< 0: no limit
    std::string allowed; ///< characters and ranges such as "0-9"; empty: all

    void typed(std::string_view text) override;
    void composing(std::string_view text) override;
    void key(Key key) override;
    void focused(bool has_focus) override;
    Rect caretOnStage() const override;

    void tell(Event& event) override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    bool accepts(std::string_view letter) const;
    void edit(std::string text, std::size_t caret);
    void announce(On type);
    void showCaret();
    Rect caretPlace() const;

    std::size_t caret_ = 0;   ///< in bytes
    std::string composition_; ///< stands in the text at the caret, not final yet
    bool has_focus_ = false, caret_seen_ = false;
    Clock::Timer blink_;
    std::shared_ptr<Picture> caret_picture_;
};

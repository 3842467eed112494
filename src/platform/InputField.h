#pragma once

#include "platform/KeyTarget.h"
#include "platform/TextField.h"

/// A text field that the player types into: caret, text under composition, limits. Tells On::Edited at each change,
/// FocusIn and FocusOut, and KeyboardShown and KeyboardHidden, which stand for these where no soft keyboard exists.
class InputField : public TextField, public KeyTarget {
public:
    InputField(double width, double height, TextLook look);

    int max_chars = 0;   ///< 0: no limit
    std::string allowed; ///< characters and ranges such as "0-9"; empty: all

    void typed(std::string_view text) override;
    void composing(std::string_view text) override;
    void key(Key key) override;
    void focused(bool has_focus) override;
    Rect caretOnStage() const override;

    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

private:
    std::size_t caret_ = 0; ///< in bytes
    std::string composition_;
    bool has_focus_ = false;
};

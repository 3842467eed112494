#pragma once

#include <string_view>

#include "platform/Geometry.h"

enum class Key { Left, Right, Up, Down, Home, End, Backspace, Delete, Enter, SelectAll, Copy, Cut, Paste };

/// The modifier keys that are held down.
struct Held {
    bool shift = false, control = false;
};

/// Receives keyboard input while it has the focus.
class KeyTarget {
public:
    virtual ~KeyTarget() = default;

    virtual void typed(std::string_view text) = 0;
    /// Called with the text that an input method is composing, after each change. An empty text ends the composition.
    virtual void composing(std::string_view text) = 0;
    virtual bool isComposing() const = 0;
    virtual void key(Key key, Held held = {}) = 0;
    virtual void focused(bool has_focus) = 0;
    virtual Rect caretOnStage() const = 0; ///< returns the caret's area, where the input method shows its suggestions
};

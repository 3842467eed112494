#pragma once

#include <string_view>

#include "platform/Geometry.h"

enum class Key { Left, Right, Up, Down, Home, End, Backspace, Delete, Enter, SelectAll, Copy, Cut, Paste };

/// What is held down with a key.
struct Held {
    bool shift = false, control = false;
};

/// What the keyboard talks to while it has the focus.
class KeyTarget {
public:
    virtual ~KeyTarget() = default;

    virtual void typed(std::string_view text) = 0;
    virtual void composing(std::string_view text) = 0; ///< not final yet; empty ends it
    virtual bool isComposing() const = 0;
    virtual void key(Key key, Held held = {}) = 0;
    virtual void focused(bool has_focus) = 0;
    virtual Rect caretOnStage() const = 0; ///< where the system shows its list of candidates
};

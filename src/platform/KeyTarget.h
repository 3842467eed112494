#pragma once

#include <string_view>

#include "platform/Geometry.h"

enum class Key { Left, Right, Home, End, Backspace, Delete, Enter };

/// What the keyboard talks to while it has the focus.
class KeyTarget {
public:
    virtual ~KeyTarget() = default;

    virtual void typed(std::string_view text) = 0;
    virtual void composing(std::string_view text) = 0; ///< not final yet; empty ends it
    virtual void key(Key key) = 0;
    virtual void focused(bool has_focus) = 0;
    virtual Rect caretOnStage() const = 0; ///< where the system shows its list of candidates
};

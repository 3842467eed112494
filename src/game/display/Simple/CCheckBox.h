#pragma once

#include <functional>

#include "platform/Classes.h"

/// The check box for the option to protect equipment while it is enhanced.
class CCheckBox : public Clip {
public:
    explicit CCheckBox(const ArtNode& art);

    std::function<void()> toggled = [] {}; ///< called after each tap

    void Clean() { instE.visible = false; } ///< unticks the box
    bool GetCheckValue() const { return instE.visible; }

private:
    DisplayObject& instE = part("instE"); ///< the tick
};

#pragma once

#include <functional>

#include "platform/Classes.h"

/// A box that the player ticks: the option to protect equipment while it is enhanced.
class CCheckBox : public Clip {
public:
    using Clip::Clip;

    void Create(std::function<void()> function = {}); ///< called after every toggle
    void Destroy();
    void Clean(); ///< unticks it silently
    void Build() { instE.visible = mCheckValue; }
    void UnBuild() { Clean(); }
    void Toggle();
    bool GetCheckValue() const { return mCheckValue; }

private:
    DisplayObject& instE = part("instE"); ///< the mark
    bool mCheckValue = false;
    std::function<void()> func;
};

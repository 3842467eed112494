#pragma once

#include <functional>

#include "platform/Classes.h"

/// The check box for the option to protect equipment while it is enhanced.
class CCheckBox : public Clip {
public:
    using Clip::Clip;

    void Create(std::function<void()> function = {}); ///< `function` is called after every toggle
    void Destroy();
    void Clean(); ///< unticks the box without calling `function`
    void Build() { instE.visible = mCheckValue; }
    void UnBuild() { Clean(); }
    void Toggle();
    bool GetCheckValue() const { return mCheckValue; }

private:
    DisplayObject& instE = part("instE"); ///< the tick
    bool mCheckValue = false;
    std::function<void()> func;
};

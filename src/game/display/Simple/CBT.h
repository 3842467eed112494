#pragma once

#include <functional>

#include "platform/Button.h"
#include "platform/Classes.h"

/// A button drawn by a clip, which shows animation frame 3 while the button is pressed, otherwise frame 1. The callback
/// runs when the pointer is released over the button, even if the press began elsewhere.
class CBT : public Clip {
public:
    using Clip::Clip;

    virtual void Create();
    virtual void Destroy(); ///< stops listening and forgets the callback
    virtual void Clean() {} ///< does nothing; subclasses can empty the clip
    virtual void Build() {}
    virtual void UnBuild() { Clean(); }

    void SetFunction(std::function<void()> function) { mpFunction = std::move(function); }
    void Show() { visible = true; }
    void Hide() { visible = false; }

protected:
    virtual void OnMouseDown();
    virtual void OnMouseUp();
    virtual void OnRollOut();

    DisplayObject* mpBtn = nullptr;
    Clip* mpMC = nullptr;
    std::function<void()> mpFunction;

private:
    static constexpr int released = 1, pressed = 3;
};

#pragma once

#include <functional>

#include "platform/Button.h"
#include "platform/Classes.h"

/// A button that shows a clip: frame 1 released, frame 3 pressed. Its part "btn" is the hit area, its part "mc" the
/// clip; subclasses may use other parts. The callback runs at each release over the button, even if the press began
/// elsewhere.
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

#pragma once

#include <functional>

#include "platform/Button.h"
#include "platform/Classes.h"

/// A button whose face is a clip: frame 1 released, frame 3 pressed. The hit area is its part "btn", the face its part
/// "mc"; a subclass may point to other faces. The release alone decides: also one whose press began elsewhere calls
/// back.
class CBT : public Clip {
public:
    using Clip::Clip;

    virtual void Create();
    virtual void Destroy(); ///< stops listening and forgets the callback
    virtual void Clean() {} ///< empties the face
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

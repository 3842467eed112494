#pragma once

#include "platform/DisplayObject.h"

/// Shakes an object up and down or from side to side, less with each frame.
class CShake {
public:
    explicit CShake(DisplayObject& object) : object_(object) {}

    void StartShake();
    void UpdateShake(); ///< called once per frame
    bool isShake() const { return swing_ != 0; }

private:
    DisplayObject& object_;
    bool is_upright_ = false;
    double swing_ = 0; ///< current distance from the object's original position; the sign is the direction
};

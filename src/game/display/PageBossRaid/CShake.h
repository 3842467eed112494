#pragma once

#include "platform/DisplayObject.h"

/// Shakes an object around its place, up and down or to the sides, less and less.
class CShake {
public:
    explicit CShake(DisplayObject& object) : object_(object) {}

    void StartShake();
    void UpdateShake(); ///< at each frame
    bool isShake() const { return swing_ != 0; }

private:
    DisplayObject& object_;
    bool is_upright_ = false;
    double swing_ = 0; ///< how far it goes, and to which side
};

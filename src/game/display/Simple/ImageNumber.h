#pragma once

#include "platform/Classes.h"

/// A number of up to six digits in fixed places, with a separator. The widget moves so that the visible digits stay
/// centred.
class ImageNumber : public Clip {
public:
    using Clip::Clip;

    void Create();
    void Clear();
    void Build(int value, bool second_mode = false); ///< `second_mode`: shows up to 5 digits instead of 6
    void Destroy() { Clear(); }

private:
    std::vector<Clip*> nums = parts<Clip>("num", 6, 1); ///< from the left
    Clip& comma = part("comma");
    double startX = 0;
};

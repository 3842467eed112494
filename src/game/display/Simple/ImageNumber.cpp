/*
 * Fills fixed digit places from the right, then shifts the whole widget to centre what is visible.
 */
#include "game/display/Simple/ImageNumber.h"

const Announce<ImageNumber> announced;

namespace {

/// The distance that the widget moves left for 1 to 6 digits, so that the visible digits stay centred.
constexpr double offsets[] = {64.4, 52.85, 39.9, 22.4, 11.2, 0};

} // namespace

void ImageNumber::Create()
{
    // Must run before `Build()`, which places the widget relative to this x.
    startX = x;
    ignorePointerWithChildren();
    Clear();
}

void ImageNumber::Clear()
{
    for (Clip* num : nums) {
        num->visible = false;
        num->stopAt(1);
    }
    comma.visible = false;
    comma.stopAt(1);
}

void ImageNumber::Build(int value, bool second_mode)
{
    Clear();
    const int free_places = second_mode ? 1 : 0, places = int(nums.size()) - free_places;
    int digits = 0;
    // Zero and negative values show a single 0.
    for (int rest = std::max(0, value); digits < places && (rest > 0 || digits == 0); rest /= 10, ++digits) {
        Clip& num = *nums[places - 1 - digits];
        num.visible = true;
        num.stopAt(rest % 10 + 1);
    }
    comma.visible = digits > 3 - free_places;
    comma.stopAt(second_mode ? 2 : 1);
    // For 1234, four digits give a shift of 22.4, or 11.2 in the second mode, whose last place
    // stays empty.
    x = startX - offsets[digits - 1 + free_places];
}

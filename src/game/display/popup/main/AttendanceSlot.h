#pragma once

#include "game/data/model/EventModels.h"
#include "game/display/Slot/CSlotAssetBundle.h"

class AttendanceStampEffect;

/// The board of daily attendance: a cell for each reward, and a stamp on those that were earned.
class AttendanceSlot : public CSlotAssetBundle {
public:
    using CSlotAssetBundle::CSlotAssetBundle;

    static constexpr int none = -1;

    /// `stamped` is the number of rewards that already have a stamp. `earned` is the index of the reward that gets its
    /// stamp now, with an animation.
    void Build(const std::vector<std::shared_ptr<const AttendanceModel>>& days, int stamped, int earned = none);

private:
    std::shared_ptr<AttendanceStampEffect> stamp_;
};

#pragma once

#include "game/display/Effect/Effect.h"

/// The animation of a stamp on a day of the attendance board. The stamp stays visible after the animation. Unlike other
/// effects, this one is a part of the board.
class AttendanceStampEffect : public Effect {
public:
    explicit AttendanceStampEffect(const ArtNode& art);

    void onActivated() override;
};

#pragma once

#include "game/display/Effect/Effect.h"

/// A stamp comes down on a day of the attendance board, and its mark stays. The board itself holds it.
class AttendanceStampEffect : public Effect {
public:
    explicit AttendanceStampEffect(const ArtNode& art);

    void onActivated() override;
    void gotoClose() override;
};

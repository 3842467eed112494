#pragma once

#include "game/data/DungeonData.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A floor of the dungeon as a card, or what stands before the first and behind the last one.
class CSlotDungeon : public Clip {
public:
    using Clip::Clip;

    void Build(const std::shared_ptr<const DungeonModel>& floor);
    void setLight(double light); ///< from 0 to 1: how near it is to the middle; there it is larger
    void TouchButton() const;    ///< asks for the floor

    const std::shared_ptr<const DungeonModel>& floor() const { return floor_; }

private:
    void showAttempts();

    std::shared_ptr<const DungeonModel> floor_;
    Clip& instFloor = part("instFloor");
    Bitmap& instRsc = part("instFloor.instRsc");
    DisplayObject& instLight = part("instLight");
};

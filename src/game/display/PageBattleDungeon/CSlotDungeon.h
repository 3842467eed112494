#pragma once

#include "game/data/DungeonData.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A card in the list of the dungeon's floors. It shows a floor, or marks the beginning or the end of the list.
class CSlotDungeon : public Clip {
public:
    using Clip::Clip;

    void Build(const std::shared_ptr<const DungeonModel>& floor);
    /// Enlarges the card. `emphasis` is 1 for a card in the middle of the screen, and 0 far from it.
    void setEmphasis(double emphasis);
    void TouchButton() const; ///< loads the floor and opens its popup, unless the floor is still unknown

    const std::shared_ptr<const DungeonModel>& floor() const { return floor_; }

private:
    void showAttempts();

    std::shared_ptr<const DungeonModel> floor_;
    Clip& instFloor = part("instFloor");
    Bitmap& instRsc = part("instFloor.instRsc");
    DisplayObject& instLight = part("instLight");
};

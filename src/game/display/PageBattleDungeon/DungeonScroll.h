#pragma once

#include <array>

#include "game/display/PageBattleDungeon/CSlotDungeon.h"
#include "platform/Scroll.h"

/// The dungeon's floors side by side. Seven cards show those in sight, the one in the middle is larger; a tap brings
/// another one there, and opens the one that is there.
class DungeonScroll : public Scroll {
public:
    explicit DungeonScroll(const ArtNode& art);

    void init(const DungeonData::Floors& floors); ///< when the page is opened
    void setData(int last_cleared); ///< leads to the player's floor when that is another; else he stays where he looks

    double depth() const; ///< from 0, the first floor, to 1

protected:
    double length() const override;
    void moved() override;

private:
    void tapped(const CSlotDungeon& card);
    double positionOf(const DungeonModel& floor) const; ///< that brings it to the middle

    DungeonData::Floors floors_; ///< with the two ends
    std::array<std::shared_ptr<CSlotDungeon>, 7> cards_;
    int target_ = 0; ///< the player's floor, where it has led
};

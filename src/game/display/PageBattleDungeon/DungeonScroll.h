#pragma once

#include <array>

#include "game/display/PageBattleDungeon/CSlotDungeon.h"
#include "platform/Scroll.h"

/// The floors of the dungeon, side by side. Seven cards show the floors in sight, with a larger one in the middle. A
/// tap on a card moves the card to the middle or, if the card is exactly there, opens its floor.
class DungeonScroll : public Scroll {
public:
    explicit DungeonScroll(const ArtNode& art);

    void init(const DungeonData::Floors& floors); ///< called when the page opens

    /// Updates the cards. Scrolls to the floor that the player has chosen or, without a choice, to the floor after
    /// `last_cleared`.
    void setData(int last_cleared);

    double depth() const; ///< returns the scroll position, from 0 at the first floor to 1 at the last

protected:
    double length() const override;
    void moved() override;

private:
    void tapped(const CSlotDungeon& card);
    double positionOf(const DungeonModel& floor) const; ///< returns the position that shows the floor in the middle

    /// The dungeon's floors. The first and last entries are no floors, but mark the beginning and the end of the list.
    DungeonData::Floors floors_;
    std::array<std::shared_ptr<CSlotDungeon>, 7> cards_;
    int chosen_ = 0; ///< the floor that a tap has last moved to the middle; 0 if none
    int target_ = 0; ///< the floor to which `setData()` has scrolled; it scrolls again only to another floor
};

#pragma once

#include "game/display/PageClan/ClanRankSlot.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/popup/Popup.h"

/// The fan clans by their points, five a page, and where that of the player's guild stands.
class ClanRankPopup : public Popup {
public:
    explicit ClanRankPopup(const ArtNode& art);

    static void load(); ///< with the ranking of now

    void onActivated() override;

private:
    DisplayObject& text_none = part("text_none");
    SlidingPages pages_;
    std::vector<ClanRankSlot*> slots_ = pages_.cells<ClanRankSlot>();
    ClanRankSlot& instMyRank = part("instMyRank");
};

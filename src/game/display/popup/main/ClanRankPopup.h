#pragma once

#include "game/display/PageClan/ClanRankSlot.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/popup/Popup.h"

/// The ranking of the fan clans, five on each page. Also shows the rank of the clan to which the player's guild
/// belongs.
class ClanRankPopup : public Popup {
public:
    explicit ClanRankPopup(const ArtNode& art);

    static void load(); ///< loads the ranking, then opens the popup

    void onActivated() override;

private:
    DisplayObject& text_none = part("text_none");
    SlidingPages pages_;
    std::vector<ClanRankSlot*> slots_ = pages_.cells<ClanRankSlot>();
    ClanRankSlot& instMyRank = part("instMyRank");
};

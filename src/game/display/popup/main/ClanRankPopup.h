#pragma once

#include "game/display/PageClan/ClanRankSlot.h"
#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// The fan clans by their points, and where that of the player's guild stands.
class ClanRankPopup : public Popup {
public:
    using Popup::Popup;

    static void load(); ///< with the ranking of now

    void onActivated() override;

private:
    List& list = part("list");
    ClanRankSlot& instMyRank = part("instMyRank");
};

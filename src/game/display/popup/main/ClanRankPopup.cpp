#include "game/display/popup/main/ClanRankPopup.h"

#include "game/logic/ClanLogic.h"

const Announce<ClanRankPopup> announced{{.key = "clan_rank"}};

void ClanRankPopup::load()
{
    ClanLogic::reqClanRankOpen([] { open<ClanRankPopup>(); });
}

void ClanRankPopup::onActivated()
{
    list.fill(ClanLogic::clan_rank_list, &ClanRankSlot::Build);
    list.toTop();
    const auto own = ClanLogic::getMyClan();
    instMyRank.visible = own != nullptr;
    if (own) instMyRank.Build(own);
    instMyRank.part<Panel>("instBg").setLook("row-chosen");
}

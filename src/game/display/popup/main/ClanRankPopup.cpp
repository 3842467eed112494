/*
 * Shows the list in `ClanLogic::clan_rank_list` page by page, with the player's own clan in a
 * separate row. The list is requested before the popup opens, and the contents are built once per
 * opening.
 */
#include "game/display/popup/main/ClanRankPopup.h"

#include "game/logic/ClanLogic.h"

const Announce<ClanRankPopup> announced{{.key = "clan_rank"}};

ClanRankPopup::ClanRankPopup(const ArtNode& art)
    : Popup(art), pages_(part("list"), [this](std::size_t slot, std::size_t row) {
          // Hides the slots that the last page does not fill.
          slots_[slot]->visible = row < ClanLogic::clan_rank_list.size();
          if (slots_[slot]->visible) slots_[slot]->Build(ClanLogic::clan_rank_list[row]);
      })
{
}

void ClanRankPopup::load()
{
    ClanLogic::reqClanRankOpen([] { open<ClanRankPopup>(); });
}

void ClanRankPopup::onActivated()
{
    text_none.visible = ClanLogic::clan_rank_list.empty();
    pages_.CleanPage();
    pages_.Build(ClanLogic::clan_rank_list.size());
    // Null if there is no own clan to show; the row is then hidden and not built.
    const auto own = ClanLogic::getMyClan();
    instMyRank.visible = own != nullptr;
    if (own) instMyRank.Build(own);
    instMyRank.part<Panel>("instBg").setLook("row-chosen");
}

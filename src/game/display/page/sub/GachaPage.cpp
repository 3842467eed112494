/*
 * Lets the player draw prizes of the kind that belongs to the chosen tab. Choosing a tab changes
 * the pictures and the prizes, then calls onChanged() for the ticket count, which depends on the
 * tab too. The draw buttons store their number in mCurGachaNumber before the request, so a later
 * call of ReguestGachaLogicGacha() repeats a draw of the same size.
 */
#include "game/display/page/sub/GachaPage.h"

#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/logic/GachaLogic.h"
#include "game/logic/ItemLogic.h"
#include "lib/StringUtil.h"

const Announce<GachaPage> announced{
    {.key = "gacha", .level = 2, .back_to = "frame", .tracked_as = "뽑기 화면", .tracked_twice = true}};

void GachaPage::load()
{
    ItemLogic::reqGachaPage([] { open<GachaPage>(); });
}

void GachaPage::onCreated()
{
    tabs.onChosen([this] { BuildActivated(); });
    for (const auto& [button, count] : {std::pair("btn_gacha_0", 1), std::pair("btn_gacha_1", 10)})
        onTap(part(button), "btn_click1", [this, count = count] {
            mCurGachaNumber = count;
            ReguestGachaLogicGacha();
        });
    instSlotBundle.SetSprite(*this);
}

void GachaPage::onActivated()
{
    BuildActivated();
}

void GachaPage::BuildActivated()
{
    // Frames count from 1, so tab 0 shows frame 1. kind() runs the other way: tab 0 is kind 3 and
    // tab 2 is kind 1.
    for (Clip* picture : {&instBG, &instIconTicket}) picture->stopAt(tabs.chosen() + 1);
    instSlotBundle.Build(&GachaLogic::getDisplayGacha(kind()));
    onChanged();
}

void GachaPage::onChanged()
{
    const auto vip = GameData::getVip();
    text_title.setText(vip ? vip->gacha_view_msg : "");
    instGachaEvent.Build();
    text_money.setText(StringUtil::commaInt(GachaLogic::getTicketCount(kind())));
}

void GachaPage::ReguestGachaLogicGacha()
{
    GachaLogic::gachaItemCheck(kind(), mCurGachaNumber);
}

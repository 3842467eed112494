#include "game/logic/CashLogic.h"

#include "game/common/SoundControl.h"
#include "game/data/GameData.h"
#include "game/data/PlayerData.h"
#include "game/data/bean/Player.h"
#include "game/display/Config.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/popup/main/PremiumPopupNew.h"
#include "game/logic/Action.h"
#include "game/logic/IapLogic.h"
#include "lib/L.h"

namespace {

void update(const Answer& answer)
{
    GameData::player->updatePremium(answer);
    PlayerData::updatePlayerCashEvent(answer);
}

} // namespace

void CashLogic::reqPremium(Tab tab)
{
    IapLogic::askPrices();
    Action("iap/PremiumList").send([tab](const Answer& answer) {
        update(answer);
        PremiumPopupNew::load(tab);
    });
}

void CashLogic::reqPremiumOnly()
{
    Action("iap/PremiumList").send(update);
}

void CashLogic::doPremium(Tab pack)
{
    const bool is_first = pack == Premium1;
    const auto loaded = [is_first](const Answer& answer) {
        const int before = GameData::player->cash;
        GameData::player->updatePremium(answer);
        GameData::update(answer);
        const Player& player = *GameData::player;
        if (player.cash > before) {
            SoundControl::play("get_some");
            LevelupDialogPage::load(treasurer,
                                    {L::g("UI_CASH_LOGIC_TEXT_SIMPLE_POPUP_PREMIUM_REWARD", player.cash - before,
                                          is_first ? player.premium : player.premium2)});
        }
        GameView::loadPage("frame");
    };
    Action("iap/doPremium").with("key", is_first ? Config::PREMIUM_KEY : Config::PREMIUM2_KEY).send(loaded);
}

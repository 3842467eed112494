#include "game/logic/CashLogic.h"

#include "game/data/GameData.h"
#include "game/data/PlayerData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"

namespace {

void update(const Answer& answer)
{
    GameData::player->updatePremium(answer);
    PlayerData::updatePlayerCashEvent(answer);
}

} // namespace

void CashLogic::reqPremium(Tab tab)
{
    Action("iap/PremiumList").send([tab](const Answer& answer) {
        update(answer);
        GameView::loadPopup("premium_new", nullptr, int(tab));
    });
}

void CashLogic::reqPremiumOnly()
{
    Action("iap/PremiumList").send(update);
}

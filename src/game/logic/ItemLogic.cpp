#include "game/logic/ItemLogic.h"

#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"

void ItemLogic::useOrBuy(const std::string& item_key, int count, std::function<void(int paid)> act)
{
    const int missing = count - ItemData::getItemCountByKey(item_key);
    if (missing <= 0) return act(0);
    if (const auto model = ItemData::getItemModelByKey(item_key))
        GameView::loadPopup("item_buy", model, missing, [=] { act(missing); });
}

void ItemLogic::reqGachaPageOnly()
{
    Action("item/GachaInfo").quietly().silently().send([](const Answer& answer) {
        GameData::updateBannerEvent(answer);
        GameData::updatePlayerGacha(answer);
        GameData::updateDoubleEvent(answer);
        GameData::updatePlayer(answer);
    });
}

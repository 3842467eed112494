#include "game/logic/GachaLogic.h"

#include <map>

#include "game/common/SoundControl.h"
#include "game/data/CReward.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/Value.h"
#include "game/display/Effect/GachaBoxEffect.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/Action.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"

namespace {

/// "Gacha1" is the star of the first kind, "ValueGacha1" tells its prizes.
std::string keyOf(int kind)
{
    return "Gacha" + std::to_string(kind);
}

/// What an answer has brought, by the name of its first item or else rune.
std::string nameOf(const Element& rewarded)
{
    if (const Element item = rewarded.child("item_list").child("item")) {
        const auto model = ItemData::getModel(item.integer("item_id"));
        return model ? model->name : "";
    }
    const auto model = PvpData::getRuneModel(rewarded.child("rune_list").child("rune").integer("rune_id"));
    return model ? model->name : "";
}

} // namespace

int GachaLogic::getTicketCount(int kind)
{
    return ItemData::getItemCountByKey(keyOf(kind));
}

const CReward& GachaLogic::getDisplayGacha(int kind)
{
    static std::map<int, CReward> prizes;
    const auto [found, is_new] = prizes.try_emplace(kind);
    if (is_new) found->second.MakeDataWithCode(Value::getString("Value" + keyOf(kind)));
    return found->second;
}

void GachaLogic::gachaItemCheck(int kind, int count)
{
    ItemLogic::useOrBuy(keyOf(kind), count, [=](int cash) { gacha(kind, count, cash); });
}

void GachaLogic::gacha(int kind, int count, int cash)
{
    const auto loaded = [](const Answer& answer) {
        const auto reward = std::make_shared<CReward>();
        reward->procDataFromRewarded(answer.child("rewarded"));
        GameData::update(answer);
        GachaBoxEffect::load(reward);
    };
    Action("item/doGacha").with("type", kind).with("count", count).with("cash", cash).quest("GachaCount").send(loaded);
}

void ItemLogic::doGachaEventReward(int event_id)
{
    Action("item/doGachaEventReward").with("event_id", event_id).send([](const Answer& answer) {
        const Element rewarded = answer.child("rewarded");
        CReward().procDataFromRewarded(rewarded);
        GameData::update(answer);
        SoundControl::play("get_some");
        SimplePopup::load(nameOf(rewarded) + L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_GET_EQUIP"));
    });
}

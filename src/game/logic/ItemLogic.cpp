#include "game/logic/ItemLogic.h"

#include "game/Door.h"
#include "game/common/SoundControl.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Hero.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

namespace {

/// A hero that the player had already has become stronger instead. False for one that is new.
bool showStrongerHero(const std::shared_ptr<Hero>& hero)
{
    if (!hero || hero->enhance == hero->org_enhance) return false;
    door().strengthen(hero);
    return true;
}

Action openingPackage(int item_id, int count)
{
    return Action("item/doPackage").with("item_id", item_id).with("count", count);
}

/// Says what the package held, if that is one hero or an amount of something.
bool tellPackage(const CReward& content)
{
    const auto hero = std::dynamic_pointer_cast<Hero>(content.first());
    const auto amount = std::dynamic_pointer_cast<RewardResource>(content.first());
    if (content.reward_list.size() > 1 || (!hero && !amount)) return false;
    if (amount)
        door().toast(
            L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_ITEM", amount->name + " " + StringUtil::commaInt(amount->amount)));
    else if (!showStrongerHero(hero))
        door().welcome(hero, L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_HERO",
                                  RewardResource(RewardResource::HeroResource, 1, hero->hero_id).name));
    return true;
}

/// The name of the first thing that an answer has brought.
std::string firstOf(const Gains& gains)
{
    const auto first = gains.reward->first();
    return first ? nameOf(*first) : "";
}

/// An event that the answer lacks has ended.
void updateEvents(const Answer& answer)
{
    GameData::update(answer, {.replaces = {"player_gacha", "banner_event_model"}});
}

} // namespace

void ItemLogic::buy(int item_id, int count, int price)
{
    Action("item/doBuy")
        .with("item_id", item_id)
        .with("count", count)
        .atPrice(price)
        .quest("CashUseCount")
        .send(bought);
}

/// Points that the player has no more make prices, too.
void ItemLogic::renewPrices()
{
    PlayerLogic::reqPlayerInfo();
    GameServer::renewValues();
    for (const char* table : {"model/VipModelList", "model/ItemModelList", "model/MarketPvpModelList"})
        GameServer::renewModel(table);
}

void ItemLogic::bought(const Answer& answer)
{
    const Gains gains = GameData::update(answer);
    SoundControl::play("get_some");
    const int left = answer.integer("limit");
    const std::string thing = firstOf(gains);
    door().tell(left > 0 ? L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_BUY_LIMITED", thing, StringUtil::commaInt(left))
                         : L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_BUY_ITEM", thing),
                *gains.reward);
}

void ItemLogic::useOrBuy(const std::string& item_key, int count, Then<const PaidItems&> act, Then<> left)
{
    const int missing = count - ItemData::getItemCountByKey(item_key);
    if (missing <= 0) return act({});
    door().offer(ItemData::getItemModelByKey(item_key), missing, std::move(act), std::move(left));
}

void ItemLogic::reqGachaPage(Then<> loaded)
{
    Question("item/GachaInfo").send([loaded = std::move(loaded)](const Answer& answer) {
        updateEvents(answer);
        loaded();
    });
}

void ItemLogic::reqGachaPageOnly()
{
    Question("item/GachaInfo").inBackground().send(updateEvents);
}

void ItemLogic::doGachaEventReward(int event_id)
{
    Action("item/doGachaEventReward").with("event_id", event_id).send([](const Answer& answer) {
        const Gains gains = GameData::update(answer, {.replaces = {"player_gacha"}});
        SoundControl::play("get_some");
        door().tell(L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_BUY_ITEM", firstOf(gains)), *gains.reward);
    });
}

void ItemLogic::sell(int item_id, int count)
{
    Action("item/doSell").with("item_id", item_id).with("count", count).send([](const Answer& answer) {
        GameData::update(answer);
        if (const auto stack = ItemData::getItem(answer.child("item").integer("item_id")))
            door().toast(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_SELL_COMPLETE", nameOf(*stack), -countOf(*stack)));
        SoundControl::play("get_some");
    });
}

void ItemLogic::sellMulti(const std::vector<int>& item_ids)
{
    Action("item/doSellMulti").with("item_id", item_ids).send([] {
        door().toast(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_SELL_MULTI"));
        SoundControl::play("get_some");
    });
}

void ItemLogic::compose(int item_id)
{
    const auto loaded = [](const Answer& answer) {
        const Gains gains = GameData::update(answer);
        const auto hero = std::dynamic_pointer_cast<Hero>(gains.reward->first());
        if (!hero)
            door().tell(L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_BUY_ITEM", firstOf(gains)), *gains.reward);
        else if (!showStrongerHero(hero))
            door().welcome(hero, L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_HERO", firstOf(gains)));
        SoundControl::play("compose");
    };
    Action("item/doCompose").with("item_id", item_id).quest("HeroPieceCount", "EquipPieceCount").send(loaded);
}

void ItemLogic::openPackage(int item_id, int count)
{
    openingPackage(item_id, count).send([](const Answer& answer) { door().give(GameData::update(answer).all()); });
}

void ItemLogic::openPackageDirect(int item_id, int count)
{
    openingPackage(item_id, count).send([](const Answer& answer) {
        const auto content = GameData::update(answer).all();
        if (content->first() && !tellPackage(*content)) door().give(content);
        SoundControl::play("get_some");
    });
}

/*
 * Sends the player's item, package and gacha requests to the game server and shows what the
 * answers bring. A typical method builds an Action or a Question, adds its parameters and passes a
 * handler to send(). The handler reads the answer's gains and chooses between a toast, a message
 * and a list. Helpers at the top share the wording, so that a hero the player already owned is
 * announced as stronger instead of new. useOrBuy() sends no request itself: it runs the caller's
 * action, or first opens an offer for the missing items.
 */
#include "game/logic/ItemLogic.h"

#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Hero.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

namespace {

/// If the player has received a hero that they owned already, shows that this hero has become stronger. Returns false
/// for a new hero.
bool showStrongerHero(const std::shared_ptr<Hero>& hero)
{
    // compose() passes the result of a cast, which is null when the reward isn't a hero. So null
    // has to count as "not a stronger hero".
    if (!hero || hero->enhance == hero->org_enhance) return false;
    ui().strengthen(hero);
    return true;
}

// Shared by openPackage() and openPackageDirect(), which differ only in how they present the
// answer.
Action openingPackage(int item_id, int count)
{
    return Action("item/doPackage").with("item_id", item_id).with("count", count);
}

/// Announces the content of a package if it is a single hero, or an amount such as 500 silver. Returns false for any
/// other content.
bool tellPackage(const CReward& content)
{
    const auto hero = std::dynamic_pointer_cast<Hero>(content.first());
    const auto amount = std::dynamic_pointer_cast<RewardResource>(content.first());
    // Two rewards, or a single one that is neither a hero nor an amount, are left to the caller,
    // which then shows the full list.
    if (content.reward_list.size() > 1 || (!hero && !amount)) return false;
    if (amount)
        ui().toast(
            L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_ITEM", amount->name + " " + StringUtil::commaInt(amount->amount)));
    else if (!showStrongerHero(hero))
        ui().toast(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_HERO", nameOf(*hero)));
    return true;
}

/// Returns the name of the first reward.
std::string firstOf(const Gains& gains)
{
    // Without any reward the name is empty, so the messages that use it still work.
    const auto first = gains.reward->first();
    return first ? nameOf(*first) : "";
}

/// Loads the current gacha events. An event that the answer doesn't contain has ended.
Question askForDraws()
{
    Question question("item/GachaInfo");
    question.storing({.replaces = {"player_gacha", "banner_event_model"}});
    return question;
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

/// Reloads all prices. The price of a battle depends on the player's points: without enough points, a battle costs
/// gold. So the points are reloaded, too.
void ItemLogic::renewPrices()
{
    PlayerLogic::reqPlayerInfo();
    GameServer::renewValues();
    for (const char* table : {"model/VipModelList", "model/ItemModelList", "model/MarketPvpModelList"})
        GameServer::renewModel(table);
}

void ItemLogic::bought(const Answer& answer)
{
    SoundControl::play("get_some");
    // With 3 left, the message names the item and the number 3. With 0 or less, it names only the
    // item.
    const int left = answer.integer("limit");
    const std::string thing = firstOf(answer.gains);
    ui().tell(left > 0 ? L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_BUY_LIMITED", thing, left)
                       : L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_BUY_ITEM", thing),
              *answer.gains.reward);
}

void ItemLogic::useOrBuy(const std::string& item_key, int count, Then<const PaidItems&> act, Then<> left)
{
    // If 10 are needed and 7 are owned, 3 are missing and offered. If 12 are owned, the result is
    // -2 and the action runs at once.
    const int missing = count - ItemData::getItemCountByKey(item_key);
    // The empty PaidItems tells the action that nothing has to be paid for.
    if (missing <= 0) return act({});
    // The player decides later, so both callbacks are handed over to the offer and must not be
    // used here afterwards.
    ui().offer(ItemData::getItemModelByKey(item_key), missing, std::move(act), std::move(left));
}

void ItemLogic::reqGachaPage(Then<> loaded)
{
    askForDraws().send(std::move(loaded));
}

void ItemLogic::reqGachaPageOnly()
{
    askForDraws().inBackground().send();
}

void ItemLogic::doGachaEventReward(int event_id)
{
    const auto loaded = [](const Answer& answer) {
        SoundControl::play("get_some");
        ui().tell(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_ITEM", firstOf(answer.gains)), *answer.gains.reward);
    };
    // After a refusal the events on display may be out of date, so they are loaded again in the
    // background.
    Action("item/doGachaEventReward")
        .with("event_id", event_id)
        .whenRefused(&ItemLogic::reqGachaPageOnly)
        .storing({.replaces = {"player_gacha"}})
        .send(loaded);
}

void ItemLogic::sell(int item_id, int count)
{
    Action("item/doSell").with("item_id", item_id).with("count", count).send([](const Answer& answer) {
        // The lookup can return null. Then the sound still plays, but there is no toast.
        if (const auto stack = ItemData::getItem(answer.child("item").integer("item_id")))
            ui().toast(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_SELL_COMPLETE", nameOf(*stack), -countOf(*stack)));
        SoundControl::play("get_some");
    });
}

void ItemLogic::sellMulti(const std::vector<int>& item_ids)
{
    // The request names only the stacks, not their sizes, so the sizes are what has to stay the
    // same. Stacks of 3 and 5 give {3, 5}; if the second one disappears, the result is {3}, which
    // differs. The ids are copied because the function may run after sellMulti() has returned.
    const auto counts = [item_ids] {
        std::vector<int> owned;
        for (const int id : item_ids)
            if (const auto item = ItemData::getItem(id)) owned.push_back(item->count);
        return owned;
    };
    Action("item/doSellMulti").with("item_id", item_ids).onlyIfSame(counts).send([] {
        ui().toast(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_SELL_MULTI"));
        SoundControl::play("get_some");
    });
}

void ItemLogic::compose(int item_id)
{
    const auto loaded = [](const Answer& answer) {
        const Gains& gains = answer.gains;
        const auto hero = std::dynamic_pointer_cast<Hero>(gains.reward->first());
        const char* words = hero ? "UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_HERO" : "UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_ITEM";
        // The order of the cases matters. Extra amounts come first, because only this message
        // lists all gains. Next comes a hero that became stronger, and last a new hero or a piece
        // of equipment.
        if (!gains.amounts.empty())
            ui().tell(L::g("UI_PUB_HIRE_TOAST_TEXT_MSG_BRINGS_MEDALS"), *gains.all());
        else if (!showStrongerHero(hero))
            ui().tell(L::g(words, firstOf(gains)), *gains.reward);
        SoundControl::play("compose");
    };
    // Only the answer shows whether a hero or equipment was made, so both quests are named here.
    Action("item/doCompose").with("item_id", item_id).quest("HeroPieceCount", "EquipPieceCount").send(loaded);
}

void ItemLogic::openPackage(int item_id, int count)
{
    openingPackage(item_id, count).send([](const Answer& answer) { ui().give(answer.gains.all()); });
}

void ItemLogic::openPackageDirect(int item_id, int count)
{
    openingPackage(item_id, count).send([](const Answer& answer) {
        const auto content = answer.gains.all();
        // Empty content shows nothing, and tellPackage() handles a single hero or amount. Only
        // what it declines goes into the list.
        if (content->first() && !tellPackage(*content)) ui().give(content);
        SoundControl::play("get_some");
    });
}

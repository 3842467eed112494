#include "game/logic/ItemLogic.h"

#include "game/common/SoundControl.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/InventoryPage.h"
#include "game/display/page/sub/ShopPage.h"
#include "game/display/popup/hero/ComposeSuccessPopup.h"
#include "game/display/popup/main/ItemBuyPopup.h"
#include "game/display/popup/main/PackageItemPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

namespace {

/// A hero that the player had already has become stronger instead. False for one that is new.
bool showStrongerHero(const std::shared_ptr<Hero>& hero)
{
    if (!hero || hero->enhance == hero->org_enhance) return false;
    ComposeSuccessPopup::load(hero);
    return true;
}

void refreshStorage()
{
    if (const auto page = Page::find<InventoryPage>()) page->BuildActivated();
}

Action openingPackage(int item_id, int count)
{
    return Action("item/doPackage").with("item_id", item_id).with("count", count);
}

/// Says what the package held, if that is a hero or an amount of something.
bool tellPackage(const RewardObject& content)
{
    const auto* resource = dynamic_cast<const RewardResource*>(&content);
    if (!resource) return false;
    if (resource->type != RewardResource::HeroResource)
        VolatileBPopup::load(resource->name + std::to_string(resource->amount) +
                             L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_ITEM"));
    else if (!showStrongerHero(HeroData::getHero(resource->model_id)))
        VolatileBPopup::load(L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_GET_HERO", resource->name));
    return true;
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

void ItemLogic::renewPrices()
{
    for (const char* table : {"model/VipModelList", "model/ItemModelList"})
        GameServer::renewModel(table, [] {
            if (const auto shop = Page::find<ShopPage>()) shop->BuildActivated();
        });
}

void ItemLogic::bought(const Answer& answer)
{
    const Element rewarded = answer.child("rewarded");
    CReward().procDataFromRewarded(rewarded);
    GameData::update(answer);
    SoundControl::play("get_some");
    const int left = answer.integer("limit");
    SimplePopup::load(nameOf(rewarded) +
                      (left > 0 ? L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_BUY_LIMITED", StringUtil::commaInt(left))
                                : L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_BUY_ITEM")));
}

void ItemLogic::useOrBuy(const std::string& item_key, int count, std::function<void(const PaidItems& paid)> act,
                         std::function<void()> leave)
{
    const int missing = count - ItemData::getItemCountByKey(item_key);
    if (missing <= 0) return act({});
    ItemBuyPopup::load(ItemData::getItemModelByKey(item_key), missing, std::move(act), std::move(leave));
}

void ItemLogic::reqGachaPage()
{
    Action("item/GachaInfo").send([](const Answer& answer) {
        updateEvents(answer);
        GameView::loadPage("gacha");
    });
}

void ItemLogic::reqGachaPageOnly()
{
    Action("item/GachaInfo").quietly().silently().send(updateEvents);
}

void ItemLogic::doGachaEventReward(int event_id)
{
    Action("item/doGachaEventReward").with("event_id", event_id).send([](const Answer& answer) {
        const Element rewarded = answer.child("rewarded");
        CReward().procDataFromRewarded(rewarded);
        GameData::update(answer);
        SoundControl::play("get_some");
        SimplePopup::load(nameOf(rewarded) + L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_GET_EVENT_REWARD"));
    });
}

void ItemLogic::sell(int item_id, int count)
{
    Action("item/doSell").with("item_id", item_id).with("count", count).send([](const Answer& answer) {
        const auto stack = ItemData::updateOne(answer.child("item"));
        const auto model = stack->model();
        GameData::updatePlayer(answer);
        VolatileBPopup::load((model ? model->name : "") + " " + L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_ITEM") +
                             L::g("UI_ITEM_LOGIC_TOAST_TEXT_MSG_SELL_COMPLETE", stack->org_count - stack->count));
        SoundControl::play("get_some");
        refreshStorage();
    });
}

void ItemLogic::compose(int item_id)
{
    const auto loaded = [](const Answer& answer) {
        CReward reward;
        reward.procDataFromRewarded(answer.child("rewarded"));
        GameData::update(answer);
        const auto made = reward.reward_list.empty() ? nullptr : reward.reward_list.front();
        if (const auto piece = std::dynamic_pointer_cast<Equip>(made)) {
            const auto model = piece->model();
            SimplePopup::load((model ? model->name : "") + L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_GET_EQUIP"));
        } else if (const auto hero = std::dynamic_pointer_cast<Hero>(made); hero && !showStrongerHero(hero)) {
            const auto model = hero->model();
            SimplePopup::load((model ? model->name : "") + L::g("UI_ITEM_LOGIC_POPUP_TEXT_MSG_GET_HERO"));
        }
        SoundControl::play("compose");
        refreshStorage();
    };
    Action("item/doCompose").with("item_id", item_id).quest("HeroPieceCount", "EquipPieceCount").send(loaded);
}

void ItemLogic::openPackage(int item_id, int count)
{
    openingPackage(item_id, count).send([](const Answer& answer) {
        const auto reward = std::make_shared<CReward>();
        reward->procDataFromRewarded(answer.child("rewarded"));
        GameData::update(answer);
        PackageItemPopup::load(reward);
        refreshStorage();
    });
}

void ItemLogic::openPackageDirect(int item_id, int count)
{
    openingPackage(item_id, count).send([](const Answer& answer) {
        const auto reward = std::make_shared<CRewardQuest>();
        reward->procDataFromRewardedQuest(answer.child("rewarded"));
        GameData::update(answer);
        if (!reward->reward_list.empty() && !tellPackage(*reward->reward_list.front())) PackageItemPopup::load(reward);
        SoundControl::play("get_some");
        refreshStorage();
    });
}

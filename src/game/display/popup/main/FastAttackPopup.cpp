/*
 * Lets the player choose a number of quick battles, shows their cost, and starts them. onActivated
 * stores the battle. onChanged then works out how many battles are left and passes the count to
 * choose, which limits it and updates the texts. One potion stands in for each missing action
 * point. start closes the popup and hands over to buyMissing, which runs the attack at once or
 * after a purchase.
 */
#include "game/display/popup/main/FastAttackPopup.h"

#include <algorithm>

#include "game/Config.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/EventDefense.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/display/popup/main/AttackWinPopup.h"
#include "game/display/popup/main/ItemBuyPopup.h"
#include "game/logic/AttackLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<FastAttackPopup> announced{{.key = "fast_attack"}};

namespace {

constexpr int most_at_once = 10;

} // namespace

void FastAttackPopup::onCreated()
{
    onTap(part("btn_zero"), "btn_click2", [this] { choose(1); });
    onTap(part("btn_minus"), "btn_click2", [this] { choose(std::max(1, count_ - 1)); });
    onTap(part("btn_plus"), "btn_click1", [this] { choose(std::min(count_ + 1, left_)); });
    onTap(part("btn_max"), "btn_click1", [this] { choose(left_); });
    onTap(part("btn_ok"), "btn_click1", [this] { start(); });
}

void FastAttackPopup::onActivated(Battle battle)
{
    battle_ = std::move(battle);
    // Drops the count from the last use. battle_ must be set before onChanged, which looks up the
    // event by the battle's place.
    count_ = 1;
    onChanged();
}

void FastAttackPopup::onChanged()
{
    const Player& player = *GameData::player;
    const auto event = AttackData::eventIn(battle_.place);
    const auto standing = event ? AttackData::getEventPlayer(event->id) : nullptr;
    const auto vip = GameData::getVip();
    most_ = event ? event->fast_attack_max : vip ? vip->fast_attack_max : 0;
    // Without a standing in the event, the player has used no battles. The outer max prevents a
    // negative result: with a limit of 5 and 7 used, 0 are left.
    left_ = std::max(0, most_ - (event ? (standing ? standing->attack_cnt : 0) : player.fast_attack));

    part<TextField>("text_ap").setText(StringUtil::commaInt(player.ap));
    part<TextField>("text_fast_count").setText(std::to_string(left_) + "/" + std::to_string(most_));
    part<TextField>("text_desc1")
        .setText(L::g(event ? "UI_POPUP_FAST_ATTACK_TEXT_MSG_FREE_FAST_ATTACK_EVENT"
                            : "UI_POPUP_FAST_ATTACK_TEXT_MSG_FREE_FAST_ATTACK",
                      most_));
    part<TextField>("text_desc2").setText(!event && vip ? vip->fast_attack_view_msg : "");
    // count_ is 0 if no battles were left. Raising it to 1 selects a battle again once one is
    // available.
    choose(std::max(1, count_));
}

void FastAttackPopup::choose(int count)
{
    // With 25 left, btn_max asks for 25 and gets 10. With none left, the count becomes 0, which
    // disables btn_ok.
    count_ = std::min({count, left_, most_at_once});
    part<TextField>("text_product_count").setText(std::to_string(count_));
    part<TextField>("text_cost").setText(StringUtil::commaInt(count_ * cost()));
    const int potions = ItemData::getItemCountByKey(Config::AP_POTION_KEY);
    // If a battle costs 5, 4 battles cost 20. With 12 points and 6 potions, 8 points are missing:
    // all 6 potions are shown as used, and start asks for 2 more.
    const int drunk = std::clamp(count_ * cost() - GameData::player->ap, 0, potions);
    part<TextField>("text_potion")
        .setText(StringUtil::commaInt(potions) + (drunk > 0 ? " −" + StringUtil::commaInt(drunk) : ""));
    part<Button>("btn_ok").enable(count_ > 0);
}

int FastAttackPopup::cost() const
{
    const auto event = AttackData::eventIn(battle_.place);
    return event ? event->use_ap : GameData::getAttackUseAp();
}

/// Starts the battles. Each missing action point is replaced by a potion. If the player has too few potions, first
/// offers to buy more.
void FastAttackPopup::start()
{
    const int missing = count_ * cost() - GameData::player->ap - ItemData::getItemCountByKey(Config::AP_POTION_KEY);
    close();
    // The callback holds copies of the battle and the count, so it doesn't depend on this popup,
    // which is already closing.
    buyMissing(Config::AP_POTION_KEY, missing, [battle = battle_, count = count_](const PaidItems& potions) {
        AttackLogic::fastAttack(battle, count, potions,
                                [](const BattleResult& result) { open<AttackWinPopup>(result); });
    });
}

void FastAttackPopup::buyMissing(const char* item_key, int missing, std::function<void(const PaidItems&)> attack)
{
    if (missing <= 0) return attack({});
    ItemBuyPopup::load(ItemData::getItemModelByKey(item_key), missing, [attack](const PaidItems& items) {
        if (const auto page = Page::findPage("attack")) page->close();
        attack(items);
    });
}

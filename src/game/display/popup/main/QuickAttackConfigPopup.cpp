/*
 * Lets the player pick a number of repetitions and starts them. `start()` closes the popup, has
 * `FastAttackPopup` deal with lacking tickets, and then calls `AttackLogic::fastDefence()`, whose
 * result opens `AttackWinPopup`.
 */
#include "game/display/popup/main/QuickAttackConfigPopup.h"

#include "game/Config.h"
#include "game/data/ItemData.h"
#include "game/display/popup/main/AttackWinPopup.h"
#include "game/display/popup/main/FastAttackPopup.h"
#include "game/logic/AttackLogic.h"
#include "lib/StringUtil.h"

const Announce<QuickAttackConfigPopup> announced{{.key = "quick_attack_config"}};

void QuickAttackConfigPopup::onCreated()
{
    onTap(part("btn_quick_attack"), "btn_click1", [this] { start(); });
}

void QuickAttackConfigPopup::onActivated(Battle battle)
{
    constexpr int most_at_once = 100;

    battle_ = std::move(battle);
    instCount.start(most_at_once);
    onChanged();
}

void QuickAttackConfigPopup::onChanged()
{
    part<TextField>("text_ap_point")
        .setText(StringUtil::commaInt(ItemData::getItemCountByKey(Config::FAST_DEFENCE_TICKET)));
}

void QuickAttackConfigPopup::start()
{
    // With 10 repetitions and 4 tickets, 6 are missing; with 15 tickets the difference is -5, so
    // nothing is missing.
    const int count = instCount.count();
    close();
    FastAttackPopup::buyMissing(Config::FAST_DEFENCE_TICKET,
                                count - ItemData::getItemCountByKey(Config::FAST_DEFENCE_TICKET),
                                [battle = battle_, count](const PaidItems& tickets) {
                                    // The lambda has its own copies of the battle and the count,
                                    // because this popup is already closed.
                                    AttackLogic::fastDefence(battle, count, tickets, [](const BattleResult& result) {
                                        open<AttackWinPopup>(result);
                                    });
                                });
}

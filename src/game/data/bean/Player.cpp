#include "game/data/bean/Player.h"

#include "game/Config.h"
#include "game/data/Refresh.h"

Player::Player()
{
    for (RemainTimer* timer : {&ap_updater, &bp_updater, &dp_updater, &event_first_updater, &golden_updater,
                               &golden_init_updater, &list_refresh_updater})
        refreshAtEnd(*timer, Refresh::Player);
    refreshAtEnd(daily_updater, Refresh::Day);
}

void Player::setData(const Element& player)
{
    constexpr int hour = 3600;

    // An answer from after midnight may arrive before the countdown has ended, and starts it again.
    const bool is_new_day = daily_updater.count > 0 && player.integer("daily_remain") > daily_updater.count + hour;
    Bean::setData(player);
    ap_updater.setCount(ap_update_remain);
    bp_updater.setCount(bp_update_remain);
    dp_updater.setCount(dp_update_remain);
    event_first_updater.setCount(event_remain);
    golden_updater.setCount(golden_remain);
    golden_init_updater.setCount(golden_init_remain);
    daily_updater.setCount(daily_remain);
    list_refresh_updater.setCount(listup_remain);
    if (is_new_day) refresh(Refresh::Day);
}

void Player::setDungeonStatus(const Element& dungeon_status)
{
    dungeon_category = dungeon_status.integer("dungeon_category");
    dungeon_last_level = dungeon_status.integer("dungeon_last");
}

int Player::getChkVipReward(int vip_level) const
{
    const auto place = std::size_t(vip_level - 1);
    return vip_level >= 1 && place < vip_reward.size() && std::isdigit(static_cast<unsigned char>(vip_reward[place]))
               ? vip_reward[place] - '0'
               : 0;
}

bool Player::chkEnableVipIcon() const
{
    if (vip == 0) return false;
    for (int level = 1; level <= vip; ++level)
        if (getChkVipReward(level) == 0) return true;
    return enable_vip_daily_reward > 0;
}

void Player::updatePremium(const Element& answer)
{
    for (const Element& pack : answer.child("premium_list").children("premium")) {
        const std::string key = pack.text("key");
        const bool first = key == Config::PREMIUM_KEY;
        if (!first && key != Config::PREMIUM2_KEY) continue;
        (first ? premium : premium2) = pack.integer("left");
        (first ? premiumCash : premiumCash2) = pack.integer("cash");
        (first ? premium_reward : premium_reward2) = pack.integer("possible");
    }
}

void Player::updatePlayerRank(const Element& answer)
{
    if (const Element rank = answer.child("player_rank")) cq_reward = rank.integer("cq_reward");
}

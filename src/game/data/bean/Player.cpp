/*
 * Fills the player's record from answers and triggers reloads when a countdown ends or a new day
 * shows up early. The constructor ties each countdown to what must be reloaded. `setData` covers
 * the fields in `nodes`, while premium packs, dungeon status and rank reward arrive in other
 * elements and have their own methods.
 */
#include "game/data/bean/Player.h"

#include "game/Config.h"
#include "game/data/Refresh.h"

Player::Player()
{
    for (RemainTimer* timer : {&ap_update_remain, &bp_update_remain, &dp_update_remain, &event_remain, &golden_remain,
                               &golden_init_remain, &listup_remain})
        refreshAtEnd(*timer, Refresh::Player);
    refreshAtEnd(daily_remain, Refresh::Day);
}

void Player::setData(const Element& player)
{
    constexpr int hour = 3600;

    // An answer from after midnight may arrive before the countdown has ended, and starts it again.
    const bool is_new_day = daily_remain.count > 0 && player.integer("daily_remain") > daily_remain.count + hour;
    // Overwrites `daily_remain`, so the comparison has to come first. With 600 seconds left, a new
    // value of 86000 exceeds 600 + 3600 and means a new day; 620 doesn't.
    Bean::setData(player);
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
    // A level without a digit in `vip_reward` also gives 0 and turns the icon on.
    for (int level = 1; level <= vip; ++level)
        if (getChkVipReward(level) == 0) return true;
    return enable_vip_daily_reward > 0;
}

void Player::updatePremium(const Element& answer)
{
    // A pack that the list doesn't mention keeps its old values.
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

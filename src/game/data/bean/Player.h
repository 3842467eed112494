#pragma once

#include <string>

#include "lib/Bean.h"
#include "lib/RemainTimer.h"

/// The logged-in player's account. Screens use other names for the currencies: `gold` is silver, `cash` is gold.
struct Player : Bean<Player> {
    int id = 0;
    std::string name;
    int level = 0;
    int cash = 0; ///< bought with real money
    int exp = 0;
    int next_exp = 0, ///< total experience at which the next level begins
        prev_exp = 0; ///< total experience at which the current level begins
    int gold = 0;
    int org_gold = 0; ///< the old `gold`: its value before the request that updated this record
    int medal = 0;
    int vip = 0;
    int last_section = 0;   ///< the last section that the player has reached
    int ap = 0, ap_max = 0; ///< action points, for defence stages
    int guild_id = 0;
    std::string guild_name;
    int ladder = 0;         ///< arena points
    int refresh_cost = 0;   ///< price of new arena opponents while `listup_remain` runs
    int unread = 0;         ///< number of unread mails
    int dp = 0, dp_max = 0; ///< dungeon points
    int bp = 0, bp_max = 0; ///< battle points, for the arena
    int league = 0;         ///< 1 bronze, 2 silver, 3 gold
    int league_reward_remain = 0;
    double last_check_at = 0; ///< when the player last looked at the arena's battle log
    int win = 0, lose = 0;
    int cash_use = 0;
    int rune_slot_max = 0, squad_slot_max = 0;
    std::string vip_reward; ///< one digit for each VIP level: 0 if its reward can be claimed
    int enable_vip_daily_reward = 0, vip_exp = 0;
    int tutorial = 0; ///< above 0 once the tutorial is finished
    int count_hero = 0;
    int count_train = 0;    ///< number of heroes in training
    int org_level = 0;      ///< the old `level`: its value before the request that updated this record
    std::string attendance; ///< year, month and number of days attended: "2026124" means 4 days in December 2026
    double hero_ladder = 0;
    int can_attendance = 0, fast_attack = 0;
    std::string first_cash; ///< one digit for each currency pack: 0 if it was never bought
    int event_chk = 0, golden_chk = 0;
    std::string golden_reward;
    int toast_reward = 0, cash_reward = 0, can_cash_reward = 0;

    /// When one of these countdowns ends, the client reloads the player's record. When `daily_remain` ends, the client
    /// also reloads the quests.
    RemainTimer ap_update_remain, bp_update_remain, dp_update_remain, event_remain, golden_remain, golden_init_remain,
        daily_remain,
        listup_remain; ///< until the player can get new arena opponents without paying

    static constexpr auto nodes =
        fields<&Player::id, &Player::name, &Player::level, &Player::cash, &Player::exp, &Player::next_exp,
               &Player::prev_exp, &Player::gold, &Player::org_gold, &Player::medal, &Player::vip, &Player::last_section,
               &Player::ap, &Player::ap_max, &Player::guild_id, &Player::guild_name, &Player::ladder,
               &Player::ap_update_remain, &Player::listup_remain, &Player::refresh_cost, &Player::unread, &Player::dp,
               &Player::dp_max, &Player::dp_update_remain, &Player::bp, &Player::bp_max, &Player::bp_update_remain,
               &Player::league, &Player::league_reward_remain, &Player::last_check_at, &Player::win, &Player::lose,
               &Player::cash_use, &Player::rune_slot_max, &Player::squad_slot_max, &Player::vip_reward,
               &Player::enable_vip_daily_reward, &Player::vip_exp, &Player::tutorial, &Player::count_hero,
               &Player::count_train, &Player::org_level, &Player::attendance, &Player::hero_ladder,
               &Player::can_attendance, &Player::fast_attack, &Player::daily_remain, &Player::first_cash,
               &Player::event_chk, &Player::event_remain, &Player::golden_chk, &Player::golden_remain,
               &Player::golden_init_remain, &Player::golden_reward, &Player::toast_reward, &Player::cash_reward,
               &Player::can_cash_reward>();

    // Not part of the `player` element
    int rank = 0, hero_rank = 0;
    int dungeon_category = 0, dungeon_last_level = 0, dungeon_rank = 0;
    int premium = -1, premium2 = -1; ///< days left of the premium packs; -1: not owned
    int premiumCash = 0, premiumCash2 = 0;
    int premium_reward = 0, premium_reward2 = 0; ///< above 0 if today's reward can be claimed
    int cq_reward = 0;

    Player();
    void setData(const Element& player);

    double GetCurExp() const { return double(exp) - prev_exp; } ///< experience gained within the current level
    double GetMaxExp() const { return double(next_exp) - prev_exp; }
    int getGold() const { return gold - org_gold; } ///< silver (in the protocol: `gold`) gained by the last action
    void setDungeonStatus(const Element& dungeon_status);
    int getChkVipReward(int vip_level) const; ///< 0 if the level's reward can be claimed
    bool chkEnableVipIcon() const;            ///< whether a VIP reward can be claimed
    void updatePremium(const Element& answer);
    void updatePlayerRank(const Element& answer);
};

/// The tax of the town: how often the player has collected it, and how often that is allowed.
struct PlayerTax : Bean<PlayerTax> {
    int base_tax_gold = 0; ///< the usual tax in silver, which the server calls gold
    int rare_use = 0, rare_max = 0, rare_item_cnt = 0;
    int normal_use = 0, normal_max = 0;
    RemainTimer normal_remain; ///< cooldown; the player can collect the normal tax while it is at most 1800
    double special_start_date = 0, special_end_date = 0;
    int special_enable = 0; ///< the special tax: 0 not available now, 1 already collected, 2 ready to collect

    static constexpr auto nodes =
        fields<&PlayerTax::base_tax_gold, &PlayerTax::rare_use, &PlayerTax::rare_max, &PlayerTax::rare_item_cnt,
               &PlayerTax::normal_use, &PlayerTax::normal_max, &PlayerTax::normal_remain,
               &PlayerTax::special_start_date, &PlayerTax::special_end_date, &PlayerTax::special_enable>();
};

/// The event that counts gacha points towards a prize.
struct PlayerGacha : Bean<PlayerGacha> {
    int id = 0;
    std::string name;
    int grade = 0;
    std::string desc, reward;
    int max_count = 0, point = 0;
    int buy_count = 0; ///< above 0 if the prize was claimed

    static constexpr auto nodes =
        fields<&PlayerGacha::id, &PlayerGacha::name, &PlayerGacha::grade, &PlayerGacha::desc, &PlayerGacha::reward,
               &PlayerGacha::max_count, &PlayerGacha::point, &PlayerGacha::buy_count>();
};

/// The event that rewards purchases.
struct PlayerCashEvent : Bean<PlayerCashEvent> {
    int player_id = 0, acc_cash = 0;
    int get_reward1 = 0, get_reward2 = 0, get_reward3 = 0, get_reward4 = 0;
    int money = 0; ///< the player can claim the first reward when `acc_cash` reaches this amount

    static constexpr auto nodes =
        fields<&PlayerCashEvent::player_id, &PlayerCashEvent::acc_cash, &PlayerCashEvent::get_reward1,
               &PlayerCashEvent::get_reward2, &PlayerCashEvent::get_reward3, &PlayerCashEvent::get_reward4,
               &PlayerCashEvent::money>();
};

/// An event that gives out coupons.
struct Coupon : Bean<Coupon> {
    int event_id = 0;
    std::string title;

    static constexpr auto nodes = fields<&Coupon::event_id, &Coupon::title>();
};

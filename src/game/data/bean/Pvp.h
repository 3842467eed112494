#pragma once

#include <array>
#include <memory>
#include <string>

#include "game/data/model/RankTier.h"
#include "lib/Bean.h"

struct Item;

/// An entry in the battle log of the arena.
struct BattleLog : Bean<BattleLog> {
    int id = 0, direction = 0;
    std::string player_name, player_guild; ///< the attacker
    std::string target_name, target_guild; ///< the defender
    int result = 0;                        ///< 1 if the logged-in player has won, as attacker or as defender
    int point = 0;
    double battle_at = 0;

    static constexpr auto nodes = fields<&BattleLog::id, &BattleLog::direction, &BattleLog::player_name,
                                         &BattleLog::player_guild, &BattleLog::target_name, &BattleLog::target_guild,
                                         &BattleLog::result, &BattleLog::point, &BattleLog::battle_at>();
};

/// The ids of the heroes in the player's arena squad, in their order.
struct PlayerPvp : Bean<PlayerPvp> {
    int hero1 = 0, hero2 = 0, hero3 = 0, hero4 = 0, hero5 = 0, hero6 = 0, hero7 = 0, hero8 = 0, hero9 = 0;

    static constexpr auto nodes =
        fields<&PlayerPvp::hero1, &PlayerPvp::hero2, &PlayerPvp::hero3, &PlayerPvp::hero4, &PlayerPvp::hero5,
               &PlayerPvp::hero6, &PlayerPvp::hero7, &PlayerPvp::hero8, &PlayerPvp::hero9>();

    std::array<int, 8> squad() const { return {hero1, hero2, hero3, hero4, hero5, hero6, hero7, hero8}; }
    bool IsEmptyAll() const { return getEquipedHeroCount() == 0 && hero9 == 0; }
    int getEquipedHeroCount() const;
    int power() const; ///< the squad's strength, as opponents see it
    bool chkEquip(int hero_id) const;
    void dismiss(int hero_id); ///< removes a hero whom the player no longer has
};

/// The daily reward for a range of ranks in a league.
struct LeagueRewardModel : Bean<LeagueRewardModel>, RankTier {
    int league = 0;

    static constexpr auto nodes =
        fields<&LeagueRewardModel::league, &LeagueRewardModel::rank_start, &LeagueRewardModel::rank_end,
               &LeagueRewardModel::name, &LeagueRewardModel::reward, &LeagueRewardModel::reward_grade,
               &LeagueRewardModel::reward_desc>();
};

/// An offer of the medal store, where players pay with medals.
struct MarketPvpModel : Bean<MarketPvpModel> {
    int id = 0;
    std::string type; ///< currency of the offer: "Bronze", "Silver", "Gold", "Plat" or "Soul" medals
    int idx = 0, use_item = 0, sell_price = 0, view_price = 0;
    std::string product; ///< what the player gets: "i7*3" is three items with the id 7

    static constexpr auto nodes =
        fields<&MarketPvpModel::id, &MarketPvpModel::type, &MarketPvpModel::idx, &MarketPvpModel::use_item,
               &MarketPvpModel::sell_price, &MarketPvpModel::view_price, &MarketPvpModel::product>();

    int getLeague() const;
    bool takesOwnMedals() const { return use_item == -1; } ///< whether the price is paid with `Player::medal`
    std::string medal() const;           ///< name of the icon that shows with which medals the player pays
    std::shared_ptr<Item> goods() const; ///< the item for sale; null if the offer isn't an item
};

#pragma once

#include <map>
#include <string>
#include <vector>

#include "World.h"

/// A member of a squad, with the values that the hero's card shows.
struct Fighter {
    int hero_id = 0, level = 1;
    int place = 1; ///< 1 to 4 stand in front, 5 to 8 behind them
    double hp = 0, atk = 0, speed = 0;
    bool is_guardian = false; ///< whether this is a guardian or a boss, who fights alone, but strikes harder

    int power() const;        ///< returns the strength in battle: fighters of equal power have equal chances
    std::string race() const; ///< returns "Heaven", "Dark", "Mortal" or "Nature"
};

/// Up to eight heroes, or a single guardian or boss.
struct Squad {
    std::string name; ///< the player's name; guardians and bosses need none
    std::vector<Fighter> fighters;
    std::map<std::string, double> runes; ///< what the runes of each type add: {"Atk", 0.08}
    int boss_power = 0;                  ///< the power of a raid's boss; 0 for all other squads

    int power() const;                                  ///< returns the power of all fighters together, without runes
    bool isBesideOwnRace(const Fighter& fighter) const; ///< whether the fighter stands next to one of the same race
    double helpOfRunes() const; ///< returns the advantage of all runes; 0.1 is worth 10% more power
    double rune(const std::string& type) const;
    bool isBoss() const { return boss_power > 0; }
    const Fighter& leader() const; ///< returns a fighter of the squad's most frequent race
};

namespace Squads {

/// Returns the player's own line-up, with equipment and runes.
Squad of(const World& world);
std::vector<Fighter> strongest(const World& world); ///< returns the player's strongest heroes, as many as can fight
/// Sets the fighters' places, so that those of the same race stand next to each other.
void arrange(std::vector<Fighter>& fighters);

Fighter fighter(const World& world, const Record& hero); ///< returns the hero with equipment
Fighter fighter(const World& world, const Record& hero, const Records& worn);
Fighter fighter(int hero_id, int level, int enhance); ///< returns a hero without equipment

/// Creates a guardian of the dungeon. `penalty` is the share of its power that the guardian has lost.
Squad guardian(int hero_id, int power, double penalty = 0);
Squad boss(int hero_id, int power, double hp); ///< creates the boss of a raid

} // namespace Squads

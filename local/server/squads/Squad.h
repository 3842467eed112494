#pragma once

#include <map>
#include <string>
#include <vector>

#include "World.h"

/// One who fights in a squad, with what his card shows.
struct Fighter {
    int hero_id = 0, level = 1;
    int place = 1; ///< 1 to 4 stand in front, 5 to 8 behind them
    double hp = 0, atk = 0, speed = 0;
    bool is_guardian = false; ///< or a boss: all days are alike to him, and he needs no company

    int power() const;          ///< what he is worth in a battle: of two equal ones each wins half
    std::string people() const; ///< "Heaven", "Dark", "Mortal" or "Nature"
};

/// Up to eight heroes, or a single guardian or boss.
struct Squad {
    std::string name; ///< of the player; a guardian bears his own
    std::vector<Fighter> fighters;
    std::map<std::string, double> runes; ///< what those of each type add for all: {"Atk", 0.08}
    int boss_power = 0; ///< of a boss, whom nobody can beat: what is taken from him until time is up counts

    int power() const;                           ///< of all fighters, as the cards show it; runes come on top
    double strength() const;                     ///< its power, with what the line-up adds
    bool isAtHome(const Fighter& fighter) const; ///< beside one of his people
    double helpOfRunes() const;                  ///< 0.1: as if all had a tenth more power
    double rune(const std::string& type) const;
    bool isBoss() const { return boss_power > 0; }
    const Fighter& leader() const; ///< of the people that most are of
};

namespace Squads {

/// The player's own line-up, with equipment and runes.
Squad of(const World& world);
std::vector<Fighter> strongest(const World& world); ///< of all his heroes, as many as may fight
void arrange(std::vector<Fighter>& fighters);       ///< gives them places where each people stands together

Fighter fighter(const World& world, const Record& hero); ///< with what he wears there
Fighter fighter(int hero_id, int level, int enhance);    ///< without equipment

/// A guardian of the dungeon, who has lost some of his power; a boss of the raid.
Squad guardian(int hero_id, int power, double penalty = 0);
Squad boss(int hero_id, int power, double hp);

} // namespace Squads

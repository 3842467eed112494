#pragma once

#include <string>

#include "Record.h"

/// The effect of a hero's second or third skill in battles between squads, from world/skills.xml.
struct SquadSkill {
    static constexpr int blows = 4;      ///< how many times a hero strikes before each use of the second skill
    static constexpr double once = 2;    ///< factor for damage and healing by the third skill
    static constexpr int place_once = 3; ///< the third skill, used once in a battle
    static constexpr double second = 24; ///< frames

    std::string on;     ///< targets: "one", "far", "three", "front", "back", "all"
    double damage = 0;  ///< as a share of the hero's attack
    std::string leaves; ///< effect on those who are struck, see `StatusEffect`
    std::string helps;  ///< who is healed or warded: "weakest", "front", "all"; empty: nobody
    double heals = 0;   ///< as a share of the hero's attack; 0: wards instead

    static SquadSkill of(const Record& skill);                 ///< from a row of skills.xml
    static SquadSkill of(const Record& hero_model, int place); ///< skill 2 or 3; empty if the hero has none
    explicit operator bool() const { return !on.empty(); }

    std::string words(int place) const; ///< the description for players
};

/// A temporary effect that a skill has on a fighter.
struct StatusEffect {
    const char* name;
    int frames;
    double damage; ///< per second, as a share of the attack that caused it
    double takes;  ///< factor for the damage of each hit that the fighter takes
    double speed;  ///< factor; 0: the fighter can't act

    static const StatusEffect& of(const std::string& name);
};

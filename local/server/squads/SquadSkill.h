#pragma once

#include <string>

#include "Record.h"

/// The effect of a hero's second or third skill in battles between squads, from world/skills.xml.
struct SquadSkill {
    static constexpr int blows = 4;      ///< of a hero, before each use of the second skill
    static constexpr double once = 2;    ///< factor of the third skill, which is used once in a battle
    static constexpr int place_once = 3; ///< the number of the third skill
    static constexpr double second = 24; ///< frames

    std::string on;     ///< targets: "one", "far", "three", "front", "back", "all"
    double harm = 0;    ///< in shares of the hero's attack
    std::string leaves; ///< effect on those who are struck, see `StatusEffect`
    std::string helps;  ///< who is healed or warded: "weakest", "front", "all"; empty: nobody
    double heals = 0;   ///< in shares of the hero's attack; 0: wards instead

    static SquadSkill of(const Record& skill);                 ///< from a row of skills.xml
    static SquadSkill of(const Record& hero_model, int place); ///< skill 2 or 3; empty if the hero has none
    explicit operator bool() const { return !on.empty(); }

    std::string words(int place) const; ///< the description for players
};

/// A temporary effect that a skill leaves behind.
struct StatusEffect {
    const char* name;
    int frames;
    double harm;  ///< per second, in shares of the attack that caused it
    double takes; ///< factor of the harm by each hit
    double speed; ///< factor; 0: can't act

    static const StatusEffect& of(const std::string& name);
};

#pragma once

#include <string>

#include "Record.h"
#include "Terms.h"

/// The effect of a hero's second or third skill in battles between squads, from world/skills.xml.
struct SquadSkill {
    static constexpr int blows = 4;      ///< how many times a hero strikes before each use of the second skill
    static constexpr double once = 2;    ///< factor for damage and healing by the third skill
    static constexpr int place_once = 3; ///< the number of the third skill, which a hero uses only once in a battle
    static constexpr double frames_a_second = 24;

    std::string on;     ///< targets: "one", "far", "three", "front", "back", "all"
    double damage = 0;  ///< as a share of the hero's attack
    std::string leaves; ///< effect on the enemies who are struck, see `StatusEffect`
    std::string helps;  ///< the friends who are healed or protected: "weakest", "front", "all"; empty if nobody is
    double heals = 0; ///< healed health, as a share of the hero's attack; if 0, the skill protects the friends instead

    static SquadSkill of(const Record& skill); ///< reads a row of skills.xml
    /// Returns the hero's second or third skill (`number` 2 or 3). Returns an empty skill if the hero doesn't have it.
    static SquadSkill of(const Record& hero_model, int number);
    explicit operator bool() const { return !on.empty(); }

    std::string words(int place) const; ///< returns the description for players
};

/// A temporary effect that a skill has on a fighter.
struct StatusEffect {
    squads::Deed deed; ///< the state as it appears in a battle's log
    int frames;
    double damage; ///< damage per second, as a share of the attack that caused the effect
    double takes;  ///< factor for the damage of each hit that the fighter takes
    double speed;  ///< factor for the fighter's speed; if 0, the fighter can't act

    static const StatusEffect& of(const std::string& name);
};

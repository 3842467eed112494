#pragma once

#include <string>

#include "Record.h"

/// What a hero's second or third skill does when squads fight, as world/skills.xml says it.
struct Feat {
    static constexpr int blows = 4;      ///< of a hero, until his second skill follows
    static constexpr double once = 2;    ///< so much stronger is the third, which comes once a battle
    static constexpr int place_once = 3; ///< of the third skill
    static constexpr double second = 24; ///< in frames

    std::string on;     ///< whom it strikes: "one", "far", "three", "front", "back", "all"
    double harm = 0;    ///< in shares of the hero's attack
    std::string leaves; ///< what those who are struck suffer
    std::string helps;  ///< whom it heals or wards: "weakest", "front", "all"; nobody
    double heals = 0;   ///< in shares of the hero's attack; 0: it wards

    static Feat of(const Record& skill);                 ///< a row of the table
    static Feat of(const Record& hero_model, int place); ///< 2 or 3; nothing where he has no such skill
    explicit operator bool() const { return !on.empty(); }

    std::string words(int place) const; ///< with its numbers
};

/// What a skill leaves behind for a time.
struct Suffering {
    const char* name;
    int frames;
    double harm;  ///< each second, in shares of the attack that brought it
    double takes; ///< so much of every hit
    double speed; ///< 0: does nothing at all

    static const Suffering& of(const std::string& name);
};

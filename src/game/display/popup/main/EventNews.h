#pragma once

#include <memory>
#include <string>
#include <vector>

struct HeroModel;

/// An event that the game announces at the moment.
struct EventNews {
    enum Kind { Soul = 1, Temple, DoubleExp, Login, NewHeroes, NewPlayers, ReturningPlayers, Raid };

    Kind kind;
    std::string title, detail;

    static std::vector<EventNews> current();
    static std::vector<std::shared_ptr<const HeroModel>> newHeroes(); ///< returns at most two heroes
};

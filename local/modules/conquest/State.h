#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "../../server/conquest/Terms.h"
#include "game/data/model/HeroModel.h"
#include "lib/Xml.h"

namespace cq {

using namespace conquest;

struct Place {
    Kind kind = Kind::Village;
    int number = 1; ///< among those of its kind; of a home its banner
    int banner = nobody, taker = nobody, taken = 0, target = nobody;
    int power = nobody, power_at = 0, power_by = nobody; ///< the last one that was used there

    int worth() const { return worthOf(kind); }
    bool isAttacked() const { return banner != nobody && taker != nobody && taken > 0; }
};

struct Hero {
    std::shared_ptr<const HeroModel> model; ///< null: nobody
    int health = 100, place = 0, next = nobody, since = 0, goal = 0, brave_until = 0;
    int safe_until = 0; ///< from lightning

    bool isThere() const { return model != nullptr; }
    bool hasFallen() const { return health <= 0; }
    bool stands() const { return isThere() && !hasFallen() && next == nobody; }
    double backIn(double seconds) const { return secondsOf(since + back_after) - seconds; } ///< who has fallen
};

struct Player {
    std::string name;
    int power_ready = 0, score = 0, taken = 0, felled = 0; ///< places and enemies, known at the end
};

struct Banner {
    std::string name; ///< of its guild or clan
    int points = 0, gain = 0;
};

/// The war as the server tells it: all of it first, then what has changed. What makes no sense is left out.
class State {
public:
    void begin(const Element& war); ///< with all names
    void read(const Element& war);

    int id = 0, land = 1, seat = nobody, version = 0;
    double time = 0;   ///< seconds since the beginning when it was told
    std::string prize; ///< a reward code, when it is over; empty for who hasn't fought
    std::array<Banner, banners> sides;
    std::array<Place, places> land_places;
    std::array<Player, seats> people;
    std::array<Hero, seats * heroes_each> heroes;

    bool has(int hero) const { return seat != nobody && hero / heroes_each == seat; } ///< the player's own
    int own() const { return seat == nobody ? nobody : seat / (seats / banners); }    ///< banner
    static int bannerOf(int hero) { return hero / heroes_each / (seats / banners); }
    Hero& ownHero(int i) { return heroes[std::size_t(seat * heroes_each + i)]; }
    std::vector<int> ranking() const; ///< the banners, the leading one first
    int placeOf(int banner) const;    ///< from 0; who have the same share it
    int leader() const;               ///< nobody while several are first

private:
    void readPlan(std::string plan);
    void readPlayers(const Element& war);
    void readLine(const std::string& line);
};

} // namespace cq

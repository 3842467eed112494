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
    int number = 1;        ///< selects the name and the drawing; for a home, also the number of its team
    int team = nobody;     ///< the team that holds the place
    int taker = nobody,    ///< the team that is capturing the place
        taken = 0;         ///< progress of the capture, in percent
    int target = nobody;   ///< the hero at whom the tower at this place shoots, or `nobody`
    int power = nobody,    ///< the last power that was used at the place, such as lightning
        power_at = 0,      ///< when `power` was used, in ticks (half seconds) since the war began
        power_by = nobody; ///< the player who used `power`

    int worth() const { return worthOf(kind); }
    bool isAttacked() const { return team != nobody && taker != nobody && taken > 0; }
};

/// One of a player's five heroes. If the player has only four heroes, the fifth one has no `model`.
struct Hero {
    std::shared_ptr<const HeroModel> model;
    int health = 100, place = 0, next = nobody, since = 0, goal = 0, brave_until = 0;
    int safe_until = 0; ///< until this tick, lightning can't hurt the hero again
    int led_until = 0;  ///< until this tick, the hero obeys only the player; then the server gives orders, too

    bool isThere() const { return model != nullptr; }
    bool hasFallen() const { return health <= 0; }
    bool stands() const { return isThere() && !hasFallen() && next == nobody; }
    /// Returns the seconds until a fallen hero is back.
    double backIn(double seconds) const { return secondsOf(since + back_after) - seconds; }
};

/// A player in the war. `taken` (captured places), `felled` (defeated enemies) and `score` are 0 until the war is over.
struct Player {
    std::string name;
    int power_ready = 0, score = 0, taken = 0, felled = 0;
};

struct Team {
    std::string name; ///< guild or clan; empty for single players
    int points = 0, gain = 0;
};

/// The state of a war, as the server reports it: the complete state first, then the changes. Invalid lines are ignored.
class State {
public:
    void begin(const Element& war); ///< reads the complete state of a war
    void read(const Element& war);

    int id = 0, land = 1, seat = nobody, version = 0;
    double time = 0;   ///< seconds since the war began, at the last answer
    std::string prize; ///< reward text such as "i7*3 g0*500"; empty until the war is over, and for spectators
    std::array<Team, teams> sides;
    std::array<Place, places> land_places;
    std::array<Player, seats> players;
    std::array<Hero, seats * heroes_each> heroes;

    /// Returns whether the hero belongs to the player.
    bool has(int hero) const { return seat != nobody && hero / heroes_each == seat; }
    /// Returns the number of the player's team.
    int own() const { return seat == nobody ? nobody : seat / (seats / teams); }
    static int teamOf(int hero) { return hero / heroes_each / (seats / teams); }
    Hero& ownHero(int i) { return heroes[seat * heroes_each + i]; }
    std::vector<int> ranking() const; ///< returns the teams, the leading one first
    int placeOf(int team) const;      ///< returns the rank, from 0; teams with equal points share a rank
    int leader() const;               ///< returns the leading team; `nobody` if several teams lead

private:
    void readPlan(std::string plan);
    void readPlayers(const Element& war);
    void readLine(const std::string& line);
};

} // namespace cq

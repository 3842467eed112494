#pragma once

#include <optional>
#include <random>
#include <string>
#include <vector>

#include "Land.h"

namespace conquest {

/// A hero that a player brings into a war. If a player has fewer than five heroes, the missing ones have the id 0.
struct Soldier {
    int id = 0;
    double atk = 0, hp = 0;
};

struct Hero {
    Soldier own;
    int player, team;
    double hp = 0;
    int place;         ///< the place where the hero stands, or which the hero has left
    int next = nobody; ///< the place at the end of the road; `nobody` if the hero stands still
    int goal;          ///< the place to which the hero was sent
    int since = 0;     ///< the tick at which the hero set off, or fell
    int brave_until = 0;
    int safe_until = 0; ///< the tick until which lightning can't strike the hero
    int ordered = 0;    ///< the number of the last order to the hero

    bool isThere() const { return own.id > 0 && own.hp > 0; }
    bool hasFallen() const { return hp <= 0; }
    bool stands() const { return isThere() && !hasFallen() && next == nobody; }
    double health() const { return hp / own.hp; }
};

/// The team that holds a place, and the one that is taking it.
struct Holding {
    int team = nobody, player = nobody; ///< `player` has taken the place for the team
    int taker = nobody;
    double taken = 0;    ///< the progress of `taker`, from 0 to 1
    int target = nobody; ///< the hero that the tower strikes
};

/// The last power that was used at a place.
struct Cast {
    int power = nobody, tick = 0, player = nobody;
};

struct Player {
    int team;
    double score = 0;
    int taken = 0,       ///< the number of places that the player has taken
        felled = 0;      ///< the number of enemies that the player has defeated
    int power_ready = 0; ///< the tick from which the player can use a power
    int ordered = 0;     ///< the number of the last order for a power
    int led_until = 0;   ///< the tick from which the server leads the heroes, see Bot.h
    int acts_at = 0;     ///< the tick at which the server gives the next orders for the player
    int pause = 0;       ///< ticks between two orders by the server
};

/// A war of ten minutes between three teams of three players each. The same armies, seed and orders always lead to
/// the same result. The orders of a player:
///
///     go PLACE HERO ...        sends heroes, numbered from 0 to 4, to the place
///     lightning PLACE          damages all enemies at the place, but not at home, and not twice in 15 seconds
///     healing PLACE            heals all own heroes at the place
///     courage PLACE            lets all own heroes at the place strike harder for a while
///     lead                     changes nothing, but keeps the server from leading the heroes
///     seat ID ATK HP ...       replaces the heroes: another player has taken this seat
///     come                     the player arrives: fallen heroes return at once, and all wait for orders
///
/// The server leads the heroes of players who have given no order for a minute.
class War {
public:
    War(Land land, const std::vector<std::vector<Soldier>>& armies, unsigned seed);

    void playTo(int tick); ///< plays up to this tick, or to the end of the war

    /// Carries out an order, or returns why it is refused: "fallen", "useless", "struck", "rests", "over" or "unknown".
    /// Each order of a client has a higher number than the last one. An order that arrives twice or too late is
    /// ignored. Orders with the number 0 are never ignored.
    std::string order(int player, const std::string& words, int number = 0);
    /// Carries out an order that the server gives for a player. The server goes on leading the heroes.
    std::string obey(int player, const std::string& words, int number = 0);

    int now() const { return now_; }
    bool isOver() const { return now_ >= war_ticks; }
    int winner() const; ///< returns the team with the most points

    const Land& land() const { return land_; }
    const std::vector<Hero>& heroes() const { return heroes_; } ///< five heroes of each player
    const std::vector<Player>& players() const { return players_; }
    const std::vector<Holding>& holdings() const { return holdings_; }
    const std::vector<Cast>& casts() const { return casts_; } ///< the last power at each place
    int points(int team) const { return points_[std::size_t(team)]; }
    int gain(int team) const; ///< returns the points that the team now gains every five seconds
    /// Returns the damage factor of the team's heroes; each of its shrines adds 0.1.
    double strength(int team) const;
    int below(int end) { return int(numbers_() % unsigned(end)); }
    double share() { return below(10'000) / 10'000.0; }

private:
    static int worthTimes(int tick);
    void tick();
    void comeBack();
    void walk();
    void fight();
    void shoot();
    void rest();
    void take();
    void pay();

    void arm(int player, const std::vector<Soldier>& army);
    void welcome(int player);
    void setOff(Hero& hero);
    void turnRound(Hero& hero);
    void damage(Hero& hero, double amount, int by_player);
    std::string send(int player, int place, const std::vector<int>& heroes, int number);
    std::string use(int player, int power, int place, int number);
    bool meetsEnemies(const Hero& hero) const;

    Land land_;
    Soldier typical_; ///< the average of all heroes at the beginning
    std::mt19937 numbers_;
    std::vector<Hero> heroes_;
    std::vector<Player> players_;
    std::vector<Holding> holdings_;
    std::vector<Cast> casts_;
    std::array<int, teams> points_{};
    int now_ = 0;
};

} // namespace conquest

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
    int place;           ///< where the hero stands; on a road, the place at its beginning
    int next = nobody;   ///< on a road, the place at its end; `nobody` if the hero stands still
    int goal;            ///< the place to which the hero was sent
    int since = 0;       ///< the tick at which the hero set off, or fell
    int brave_until = 0; ///< the tick until which the power "courage" lets the hero strike harder
    int safe_until = 0;  ///< the tick until which lightning can't strike the hero
    int ordered = 0;     ///< the number of the latest order to the hero; an older one that arrives late is ignored
    int led_until = 0;   ///< until this tick, the hero obeys the player; then the server gives orders
    /// Whether the player has given the hero an order since its last fall. Each further order to any hero extends
    /// `led_until`, so that heroes hold a place while the player leads others.
    bool has_order = false;

    bool isThere() const { return own.id > 0 && own.hp > 0; }
    bool hasFallen() const { return hp <= 0; }
    bool stands() const { return isThere() && !hasFallen() && next == nobody; }
    double health() const { return hp / own.hp; }
};

/// Which team holds a place, and which team is capturing it.
struct Holding {
    int team = nobody,   ///< the team that holds the place; `nobody` if none does
        player = nobody; ///< the player who has captured the place for this team
    int taker = nobody;  ///< the team that is capturing the place
    double taken = 0;    ///< how far `taker` has captured the place, from 0 to 1
    int target = nobody; ///< the hero at whom the tower at this place shoots, or `nobody`
};

/// The last time that a player used a power, such as lightning, at a place.
struct Cast {
    int power = nobody, tick = 0, player = nobody;
};

struct Player {
    int team;
    double score = 0;
    int taken = 0,       ///< the number of places that the player has taken
        felled = 0;      ///< the number of enemies that the player has defeated
    int power_ready = 0; ///< the tick from which the player can use a power, such as lightning, again
    int ordered = 0;     ///< the number of the latest order to use a power; an older one that arrives late is ignored
    int casts_until = 0; ///< until this tick, only the player uses the powers; then the server does, too
    int acts_at = 0;     ///< the tick at which the server next gives orders for the player
    int pause = 0;       ///< ticks between the server's orders
};

/// A war of ten minutes between three teams of three players each. The same armies, seed and orders always lead to
/// the same result. Heroes obey their player until they fall, or until the player has given no order for a minute. The
/// server gives orders to all others. It uses the powers, too: that of a player who gives orders only after it was
/// ready for a minute without another order.
/// The orders of a player:
///
///     go PLACE HERO ...        sends heroes, numbered from 0 to 4, to the place
///     lightning PLACE          damages the enemies at the place, except those in their own home. The same hero can
///                              be struck only every 15 seconds.
///     healing PLACE            heals all own heroes at the place
///     courage PLACE            lets all own heroes at the place strike harder for a while
///     lead HERO ...            lets the heroes wait for the player's next order; without heroes, only tells that the
///                              player is there
///     seat ID ATK HP ...       replaces the heroes, because another player takes part now
///     come                     sent when the player opens the war: fallen heroes return immediately, and the server
///                              gives no orders to the player's heroes for 15 seconds
class War {
public:
    War(Land land, const std::vector<std::vector<Soldier>>& armies, unsigned seed);

    void playTo(int tick); ///< plays up to this tick, or to the end of the war

    /// Carries out an order, or returns why it is refused: "fallen", "useless", "struck", "rests", "over" or "unknown".
    /// Each order of a client has a higher number than the last one. An order that arrives twice or too late is
    /// ignored. Orders with the number 0 are never ignored.
    std::string order(int player, const std::string& words, int number = 0);
    /// Carries out an order that the server gives for a player. Unlike `order()`, doesn't keep the server from giving
    /// the next one.
    std::string obey(int player, const std::string& words, int number = 0);

    int now() const { return now_; }
    bool isOver() const { return now_ >= war_ticks; }
    int winner() const; ///< returns the team with the most points

    const Land& land() const { return land_; }
    const std::vector<Hero>& heroes() const { return heroes_; } ///< five heroes of each player
    const std::vector<Player>& players() const { return players_; }
    const std::vector<Holding>& holdings() const { return holdings_; }
    const std::vector<Cast>& casts() const { return casts_; } ///< for each place, the last power used there
    int points(int team) const { return points_[team]; }
    int gain(int team) const; ///< returns the points that the team now gains every five seconds
    /// Returns the damage factor of the team's heroes; each of its shrines adds 0.1.
    double strength(int team) const;

    // Random numbers. Each call changes the following numbers, and with them the rest of the war.
    int below(int end) { return int(numbers_() % unsigned(end)); } ///< returns a number from 0 to `end` - 1
    double share() { return below(10'000) / 10'000.0; }            ///< returns a number from 0 to 1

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

#pragma once

#include <optional>
#include <random>
#include <string>
#include <vector>

#include "Land.h"

namespace conquest {

/// What a player brings along: a hero's number, and how strong he is. An empty one leaves his place free.
struct Soldier {
    int id = 0;
    double atk = 0, hp = 0;
};

struct Hero {
    Soldier own;
    int player, banner;
    double hp = 0;
    int place;         ///< where he stands, or comes from
    int next = nobody; ///< where his road leads; nobody: he stands
    int goal;          ///< where he was sent
    int since = 0;     ///< the beat at which he set off, or fell
    int brave_until = 0;
    int safe_until = 0; ///< from lightning
    int ordered = 0;    ///< the number of the last order that he has got

    bool isThere() const { return own.id > 0 && own.hp > 0; }
    bool hasFallen() const { return hp <= 0; }
    bool stands() const { return isThere() && !hasFallen() && next == nobody; }
    double health() const { return hp / own.hp; }
};

/// Who holds a place, and who is about to take it.
struct Holding {
    int banner = nobody, player = nobody; ///< he has taken it
    int taker = nobody;
    double taken = 0;    ///< from 0 to 1
    int target = nobody; ///< the hero whom the tower strikes
};

/// The last power that was used at a place.
struct Cast {
    int power = nobody, beat = 0, player = nobody;
};

struct Player {
    int banner;
    double score = 0;
    int taken = 0, felled = 0; ///< places and enemies
    int power_ready = 0;       ///< the beat from which on he may use one
    int ordered = 0;           ///< the number of the last order for a power
    int led_until = 0;         ///< then his heroes follow their own mind
    int thinks_at = 0, haste = 0;
};

/// Ten minutes in which three banners of three players fight for a land. It moves by beats and by orders alone, so that
/// the same ones lead to the same end:
///
///     go PLACE HERO ...        the player's heroes, from 0 to 4, find their way to the place
///     lightning PLACE          harms all enemies there, unless they are at home; it doesn't strike anybody twice
///     healing PLACE            heals all own heroes there
///     courage PLACE            lets them strike harder for a while
///     lead                     they stay where they are until they hear more
///     seat ID ATK HP ...       somebody takes the player's place, with his own heroes
///     come                     the player comes: who has fallen for him is back at once, and all wait for his word
///
/// Heroes who hear nothing for a while, or haven't yet, follow their own mind.
class War {
public:
    War(Land land, const std::vector<std::vector<Soldier>>& armies, unsigned seed);

    void pass(int beat); ///< up to that beat, or to the end

    /// What an order was refused for: "fallen", "useless", "struck", "rests", "over", or "unknown"; then nothing has
    /// changed. Empty when it is obeyed. The number tells orders apart that come twice or too late; 0 always holds.
    std::string order(int player, const std::string& words, int number = 0);
    std::string obey(int player, const std::string& words, int number = 0); ///< the same, but they go on thinking

    int now() const { return now_; }
    bool isOver() const { return now_ >= war_beats; }
    int winner() const; ///< the banner that leads

    const Land& land() const { return land_; }
    const std::vector<Hero>& heroes() const { return heroes_; } ///< five of each player
    const std::vector<Player>& players() const { return players_; }
    const std::vector<Holding>& holdings() const { return holdings_; }
    const std::vector<Cast>& casts() const { return casts_; } ///< at each place
    int points(int banner) const { return points_[std::size_t(banner)]; }
    int gain(int banner) const;        ///< every five seconds, and twice as much in the last minute
    double strength(int banner) const; ///< what its shrines make of each blow
    int below(int end) { return int(numbers_() % unsigned(end)); }
    double share() { return below(10'000) / 10'000.0; }

private:
    static int worthTimes(int beat);
    void beat();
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
    void harm(Hero& hero, double amount, int by_player);
    std::string send(int player, int place, const std::vector<int>& heroes, int number);
    std::string use(int player, int power, int place, int number);
    bool meetsEnemies(const Hero& hero) const;

    Land land_;
    Soldier typical_; ///< of all who have come
    std::mt19937 numbers_;
    std::vector<Hero> heroes_;
    std::vector<Player> players_;
    std::vector<Holding> holdings_;
    std::vector<Cast> casts_;
    std::array<int, banners> points_{};
    int now_ = 0;
};

} // namespace conquest

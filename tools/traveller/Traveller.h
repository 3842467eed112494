#pragma once

#include <functional>
#include <vector>

#include "Playing.h"
#include "Session.h"

/// Returns the data of a campaign battle, as the server sends it to the client.
defence::Battle::Documents documentsOf(const Record& stage, const World& world);

/// Simulates a player for weeks: sends the requests of a client to the local server's code, and fights the battles. On
/// three visits a day, the player uses all rewards and fights until the visit is over.
///
///     Traveller player({.minutes = 45});
///     while (player.calendar().size() < 30) player.playDay();
class Traveller {
public:
    struct Habits {
        Caster caster = castWell;
        int minutes = 75;         ///< minutes of play per day
        bool plays_event = false; ///< fights every third battle in the defence event
        bool is_new = false;      ///< only follows the game's advice, see `Newcomer`
    };

    /// `luck` is the seed of the random numbers. Only one simulated player can play at a time, because the server has
    /// only one clock.
    explicit Traveller(const Habits& habits, int luck = 1);

    void playDay();

    /// The player's state at the end of a day, and the day's battles, income and expenses.
    struct Day {
        int level = 0, section = 0, won = 0, lost = 0;
        int silver = 0, gold = 0, medals = 0;
        std::string strongest, wish; ///< the strongest hero, and what the player wants to improve next
        Session::Books books;
    };
    const std::vector<Day>& calendar() const { return calendar_; }

    struct Battle {
        int section_id, type, idx, stars;
        int tries; ///< attempts at this battle, including this one
        int lost;  ///< defeats in a row in this battle, including this attempt; 0 after a victory
        int day;
    };
    const std::vector<Battle>& battles() const { return battles_; }

    std::function<void(const Record& stage)> before_battle; ///< called before each battle

    const Session& session() const { return session_; }

private:
    /// The player's attempts at one battle.
    struct Trial {
        int tries = 0;
        int lost = 0;        ///< number of defeats in a row
        int waits_until = 0; ///< the player tries again when `visits_` has reached this number
    };

    void visit(double minutes);
    void keepHouse();
    bool fightOn();
    void spendRest();
    bool playEvent();
    Record choose();
    Record storyGoesOn() const;
    Record chooseAt(int section_id, Record& known) const;
    Record bestOf(int section_id) const;
    bool mayTry(const Record& stage) const;
    void remember(const Record& stage, int stars);
    bool fight(const Record& stage);
    void endDay();

    Habits habits_;
    Session session_;
    std::map<int, Trial> trials_; ///< by `keyOf(stage)`
    std::vector<Day> calendar_;
    std::vector<Battle> battles_;
    int visits_ = 0; ///< how often the player has opened the game so far
};

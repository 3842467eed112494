#pragma once

#include <functional>
#include <vector>

#include "Playing.h"
#include "Session.h"

/// A battle of the campaign, as the server would have a client play it.
defence::Battle::Documents documentsOf(const Record& stage, const World& world);

/// Somebody who plays the whole game for weeks: his requests are those of a client, the local server answers them, and
/// his battles are fought. Each day he looks in now and then, uses all that he gets, and fights until his time is up.
///
///     Traveller player({.minutes = 45});
///     while (player.calendar().size() < 30) player.playDay();
class Traveller {
public:
    struct Habits {
        Hand hand = castWell;
        int minutes = 75;    ///< a day
        std::string buys;    ///< each month, from the store: "premium1"
        int event = 0;       ///< one of so many battles is the event's, while it runs; 0: none
        bool is_new = false; ///< he does only what the game tells him
    };

    explicit Traveller(const Habits& habits, int luck = 1); ///< one at a time: they share the server's clock

    void playDay();

    /// A day as it ended, and what it brought and took.
    struct Day {
        int level = 0, place = 0, won = 0, lost = 0;
        int silver = 0, gold = 0, medals = 0;
        int event_points = 0, event_rank = 0;
        std::string strongest, wish; ///< of his heroes; what he saves for
        Session::Books books;
    };
    const std::vector<Day>& calendar() const { return calendar_; }

    struct Battle {
        int section_id, type, idx, stars;
        int tries; ///< this one counts
        int lost;  ///< of these, since he has won there last
        int day;
    };
    const std::vector<Battle>& battles() const { return battles_; }

    std::function<void(const Record& stage)> before_battle; ///< hears of each

    const Session& session() const { return session_; }
    Session& session() { return session_; }

private:
    struct Trial {
        int tries = 0, lost = 0, rests_until = 0; ///< lost: since he has won there last; until that visit
    };

    void visit(double minutes);
    void keepHouse();
    bool fightOn();
    void spendRest();
    bool playEvent();
    Record choose();
    Record storyGoesOn() const;
    Record chooseAt(int place, Record& known) const;
    Record bestOf(int place) const;
    bool mayTry(const Record& stage) const;
    void remember(const Record& stage, int stars);
    bool fight(const Record& stage);
    void endDay();

    Habits habits_;
    Session session_;
    std::map<int, Trial> trials_; ///< by the stage
    std::vector<Day> calendar_;
    std::vector<Battle> battles_;
    int visits_ = 0;
};

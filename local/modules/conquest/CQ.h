#pragma once

#include "Board.h"
#include "HeroCard.h"
#include "Result.h"
#include "WarChannel.h"
#include "game/common/ConquestEngine.h"
#include "lib/Updater.h"
#include "platform/Button.h"
#include "platform/Clock.h"

namespace cq {

/// The screen of a war for a land, in which three teams of three players fight. Sends the player's orders to
/// the server and shows the state that the server reports.
class CQ : public ConquestEngine {
public:
    explicit CQ(const ArtNode& art);

    void init() override;
    void loadInfo(int guild_id, int kind) override;

private:
    static constexpr int lightning = 0, healing = 1; ///< numbers of powers
    static constexpr double never = -1000;           ///< a moment before the program started

    void setLoaded(bool is_loaded); ///< shows the scores and powers, or hides them until the state of the war arrives

    // Called for the server's answers
    void begin(const Element& war);
    void goOn(const Element& war);
    void tellChanges(const State& before);
    void tellLeader(const State& before);
    void tellPower(const Place& place);
    void tellHero(const Hero& was, const Hero& is);
    void refuse(const std::string& code);
    void explain(const std::string& code); ///< tells the player why an order was refused
    void enterChat() const;

    // Input
    void tapHero(int i);
    void tapPlace(int place);
    void tapPower(int power);
    void choose(int place);
    void lead();
    void go(int place);
    void leave();
    void clearChoice();

    void frame();
    void showSides();
    void showPowers();
    void showHint();
    void showCall();
    void offer();
    void say(const std::string& text, int team, double seconds = 3.5);
    void call(const std::string& text, int team); ///< shows a large announcement
    std::string hint() const;
    std::string advice() const;
    /// If all heroes have fallen, returns the seconds until the first one is back. Otherwise returns 0.
    double firstBackIn() const;
    bool hasChosen() const;
    std::string chosenHeroes() const; ///< returns the selected heroes as part of an order, such as " 0 2"
    bool leads(int hero) const;       ///< whether the hero obeys the player; otherwise, the server gives the orders
    bool hasOwn(int place) const;
    /// Returns whether the selected power has an effect at the place. Lightning can't strike the same hero again for 15
    /// seconds; `counts_struck` ignores this rule.
    bool hasTarget(int place, bool counts_struck = false) const;
    int goalOf(int i) const;
    double seconds() const;                             ///< returns the seconds since the war began
    static double now() { return Clock::now() / 1000; } ///< returns the client's clock, in seconds

    Clip& field = part("field");
    Result& result = part("result");
    std::vector<HeroCard*> cards = parts<HeroCard>("card_", heroes_each);
    TextField &text_told = part("text_told"), &text_clock = part("clock.text_clock");
    Panel& sign_told = part("sign_told");
    Clip &silent = part("silent"), &called = part("called");

    std::shared_ptr<Board> board_;
    State state_;
    WarChannel channel_;
    int kind_ = 0;
    int aims_ = nobody;      ///< the power that the player has selected, such as `lightning`; `nobody`: none
    int blows_ = 0,          ///< number of hits on the player's heroes
        orders_ = 0;         ///< how often the player has sent heroes to a place
    int leader_ = nobody;    ///< the team with the most points; during a tie, the team that led before it
    double clock_ahead_ = 0; ///< the war's clock minus the client's, in seconds

    // Moments on the client's clock, see `now()`
    double led_at_ = never,    ///< when the player last selected or sent heroes
        told_until_ = never,   ///< when the current message ends
        called_at_ = never,    ///< when the last large announcement appeared
        overtaken_at_ = never, ///< when the screen last announced that another team leads
        ended_at_ = never;     ///< when the war ended

    std::array<double, teams> paid_at_{never, never, never}; ///< when each team last gained points

    bool is_loaded_ = false, is_over_ = false, is_refused_ = false;
};

} // namespace cq

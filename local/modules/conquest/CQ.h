#pragma once

#include "Board.h"
#include "HeroCard.h"
#include "Line.h"
#include "Result.h"
#include "game/common/ConquestEngine.h"
#include "lib/Updater.h"
#include "platform/Button.h"

namespace cq {

/// The war for a land, as one player sees and leads it. The server decides everything.
class CQ : public ConquestEngine {
public:
    explicit CQ(const ArtNode& art);

    void init() override;
    void loadInfo(int guild_id, int kind) override;

private:
    void know(bool is_known); ///< what becomes of the war

    // What the server says
    void begin(const Element& war);
    void goOn(const Element& war);
    void tellChanges(const State& before);
    void tellLeader(const State& before);
    void tellPower(const Place& place);
    void tellHero(const Hero& was, const Hero& is);
    void refuse(const std::string& code);
    void explain(const std::string& code); ///< why not
    void enterChat() const;

    // What the player does
    void tapHero(int i);
    void tapPlace(int place);
    void tapPower(int power);
    void choose(int place);
    void go(int place);
    void leave();
    void clearChoice();

    void frame();
    void showSides();
    void showPowers();
    void showHint();
    void showCall();
    void offer();
    void say(const std::string& text, int banner, double seconds = 3.5);
    void call(const std::string& text, int banner); ///< so that nobody misses it
    std::string hint() const;
    std::string advice() const;
    double allBackIn() const; ///< seconds until the first of the fallen is home; 0 while one stands
    bool hasChosen() const;
    bool hasOwn(int place) const;
    bool isSafe(int place) const; ///< from the player's lightning: enemies are at home there
    std::array<int, banners> countAt(int place, bool can_be_struck = false) const; ///< heroes
    int goalOf(int i) const;
    double seconds() const; ///< of the war that have passed

    Clip& field = part("field");
    Result& result = part("result");
    std::vector<HeroCard*> cards = parts<HeroCard>("card_", heroes_each);
    TextField &text_told = part("text_told"), &text_clock = part("clock.text_clock");
    Panel& sign_told = part("sign_told");
    Clip &silent = part("silent"), &called = part("called");

    std::shared_ptr<Board> board_;
    State state_;
    Line line_;
    int kind_ = 0, aims_ = nobody, blows_ = 0, orders_ = 0;
    int leader_ = nobody;                                       ///< the last banner that has led alone
    int frame_ = 0, paid_ = -1000, called_ = -1000, ended_ = 0; ///< frames at which it was so
    double clock_ahead_ = 0;                                    ///< the war's seconds when the client's clock shows 0
    double led_at_ = -1000, told_until_ = 0, overtaken_at_ = 0; ///< seconds of the war
    bool is_known_ = false, is_over_ = false, is_refused_ = false;
};

} // namespace cq

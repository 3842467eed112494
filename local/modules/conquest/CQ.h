#pragma once

#include "Board.h"
#include "HeroCard.h"
#include "Result.h"
#include "WarChannel.h"
#include "game/common/ConquestEngine.h"
#include "lib/Updater.h"
#include "platform/Button.h"

namespace cq {

/// The screen of a war for a land, in which three banners (teams) of three players fight. Sends the player's orders to
/// the server and shows the state that the server reports.
class CQ : public ConquestEngine {
public:
    explicit CQ(const ArtNode& art);

    void init() override;
    void loadInfo(int guild_id, int kind) override;

private:
    static constexpr int lightning = 0; ///< its number among the powers

    void setLoaded(bool is_loaded); ///< called when the state of the war arrives, and with false before

    // Answers from the server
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
    void call(const std::string& text, int banner); ///< shows a large announcement
    std::string hint() const;
    std::string advice() const;
    double firstBackIn() const; ///< seconds until the first hero is back if all have fallen; otherwise 0
    bool hasChosen() const;
    bool hasOwn(int place) const;
    /// Whether the selected power would have an effect at the place. Lightning spares heroes at their own home, and
    /// those struck a short time ago, unless `counts_struck`.
    bool hasTarget(int place, bool counts_struck = false) const;
    int goalOf(int i) const;
    double seconds() const; ///< since the war began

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
    int aims_ = nobody;                                         ///< the selected power
    int blows_ = 0, orders_ = 0;                                ///< how many the player has taken and given
    int leader_ = nobody;                                       ///< the last banner that was the only leader
    int frame_ = 0, called_ = -1000, ended_ = 0;                ///< the current frame, and those of the last events
    std::array<int, banners> paid_{-1000, -1000, -1000};        ///< the frame in which each banner last gained points
    double clock_ahead_ = 0;                                    ///< seconds from the client's clock to the war's
    double led_at_ = -1000, told_until_ = 0, overtaken_at_ = 0; ///< seconds of the war; `told_until_`: client's clock
    bool is_loaded_ = false, is_over_ = false, is_refused_ = false;
};

} // namespace cq

#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "lib/Xml.h"
#include "platform/Geometry.h"

namespace defence {

class Battle;

/// The scenario of a first battle: lines at set moments, skills that show themselves, and a first skill under guidance.
/// The battle waits while a line stands, and where the story halts it.
class Story {
public:
    struct Arrow {
        Point at;
        std::string text; ///< a key
    };

    explicit Story(const Element& scenario);

    bool isFirstBattle() const { return is_first_battle_; } ///< the only one that the client gives no header
    const std::string* line() const { return lines_.empty() ? nullptr : &lines_.front(); } ///< a key; null: none
    const std::optional<Arrow>& arrow() const { return arrow_; }
    bool halts() const { return halts_; }

    void goOn(Battle& battle); ///< carries out what is due
    void tell(const std::string& line) { lines_.push_back(line); }
    void nextLine();
    void pointAt(Point at); ///< where the skill is to be placed that it asks for
    void happens(const std::string& condition, const Battle& battle); ///< "skill_pre" or "skill"
    void end(const Battle& battle);                                   ///< only what is told at the end follows
    void silence();

private:
    struct Event {
        Element actions;
        int id, value, delay;
        std::string condition;
        bool locked;
        std::optional<int> met; ///< the frame in which its condition came true
        bool done = false;
    };

    bool isMet(const Event& event, const Battle& battle) const;
    void carryOut(const Element& actions, Battle& battle);

    bool is_first_battle_;
    std::vector<Event> events_;
    std::deque<std::string> lines_;
    std::optional<Arrow> arrow_;
    bool halts_ = false;
};

} // namespace defence

#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "lib/Xml.h"
#include "platform/Geometry.h"

namespace defence {

class Battle;

/// The scenario of a tutorial battle: lines of text, demonstrations of skills, and help with the player's first skill.
/// The battle pauses while a line is shown, and while the story waits for a skill.
class Story {
public:
    struct Arrow {
        Point at;
        std::string text; ///< text key
    };

    explicit Story(const Element& scenario);

    /// Returns whether this is a new player's first battle. The screen shows a special title for this battle.
    bool isFirstBattle() const { return is_first_battle_; }
    const std::string* line() const { return lines_.empty() ? nullptr : &lines_.front(); } ///< text key, or null
    const std::optional<Arrow>& arrow() const { return arrow_; }
    bool halts() const { return halts_; }

    void goOn(Battle& battle); ///< carries out events that are due
    void addLine(const std::string& line) { lines_.push_back(line); }
    void nextLine();
    void pointAt(Point at); ///< shows where to place the skill
    /// Call this with "skill_pre" when the player selects a skill, and with "skill" when the player casts it.
    void happens(const std::string& condition, const Battle& battle);
    void end(const Battle& battle); ///< drops all events except those for the end of the battle
    void silence();                 ///< drops all events and lines

private:
    struct Event {
        Element actions;
        int id, value, delay;
        std::string condition;
        bool locked;
        std::optional<int> met; ///< the frame in which the event's condition became true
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

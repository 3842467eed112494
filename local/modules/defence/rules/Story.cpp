#include "Story.h"

#include <algorithm>

#include "Battle.h"

namespace defence {

namespace {

int number(const Element& element, const char* attribute)
{
    return xml::integer(element.attribute(attribute));
}

Point pointOf(const Element& element)
{
    return {xml::real(element.attribute("x")), xml::real(element.attribute("y"))};
}

} // namespace

Story::Story(const Element& scenario) : is_first_battle_(!scenario.text("header").empty())
{
    for (const Element& event : scenario.child("event_list").children("event"))
        events_.push_back({event, number(event, "id"), number(event, "value"), number(event, "delay"),
                           event.attribute("cond"), event.attribute("lock") == "1"});
}

/// Returns whether the event's condition is true. Events that wait for a certain frame also wait for all earlier
/// events, and for skills in progress.
bool Story::isMet(const Event& event, const Battle& battle) const
{
    if (event.met) return true;
    if (event.condition == "frame")
        return battle.frames() >= event.value && battle.skills().all().empty() &&
               std::all_of(&events_.front(), &event, [](const Event& before) { return before.done; });
    return event.condition == "event" && std::any_of(events_.begin(), events_.end(), [&](const Event& other) {
               return other.id == event.value && other.done;
           });
}

void Story::goOn(Battle& battle)
{
    for (Event& event : events_) {
        if (!lines_.empty()) return;
        if (event.done || event.locked || !isMet(event, battle)) continue;
        if (!event.met) event.met = battle.frames();
        // Skip the delay while the story waits for the player to cast a skill: `battle.frames()` doesn't advance in
        // this time.
        if (battle.frames() < *event.met + event.delay && !halts_) continue;
        event.done = true;
        carryOut(event.actions, battle);
    }
}

void Story::nextLine()
{
    if (!lines_.empty()) lines_.pop_front();
}

void Story::pointAt(Point at)
{
    if (arrow_) arrow_->at = at;
}

void Story::happens(const std::string& condition, const Battle& battle)
{
    for (Event& event : events_)
        if (event.condition == condition && !event.locked && !event.met) event.met = battle.frames();
    // After the player's skill, the battle goes on, even if the scenario doesn't contain the action "resume".
    if (condition == "skill") halts_ = false;
}

void Story::end(const Battle& battle)
{
    std::erase_if(events_, [](const Event& event) { return event.condition != "end"; });
    happens("end", battle);
    arrow_.reset();
    halts_ = false;
}

void Story::silence()
{
    events_.clear();
    lines_.clear();
    arrow_.reset();
    halts_ = false;
}

void Story::carryOut(const Element& actions, Battle& battle)
{
    // The action `pause` stops the battle until the player casts a skill. Without skills, the battle would never go on.
    if (actions.child("pause") && !battle.hasSkills()) return;
    for (const Element& action : actions.children()) {
        const std::string_view name = action.name();
        if (name == "msg") {
            lines_.push_back(action.text());
        } else if (name == "mp") {
            battle.setMana(action.integer());
        } else if (name == "skill") {
            battle.show(number(action, "id"), pointOf(action), xml::real(action.attribute("atk")));
        } else if (name == "pause" || name == "resume") {
            halts_ = name == "pause";
        } else if (name == "unlock") {
            for (Event& event : events_)
                if (event.id == number(action, "value")) event.locked = false;
        } else if (name == "arrow") {
            arrow_.reset();
            if (!action.attribute("x").empty()) arrow_ = Arrow{pointOf(action), action.text()};
        }
    }
}

} // namespace defence

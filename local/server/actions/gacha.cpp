// Gacha draws, and the event that gives points for them. The chances are in world/gacha.xml.

#include "Actions.h"
#include "Events.h"
#include "Rules.h"
#include "Tables.h"

namespace {

// Returns the gacha event, which is described by the row with id 1, or an empty record if it isn't
// running today.
Record event(const Turn& turn)
{
    return Events::ofToday(turn.world, Tables::find("gacha", "id", 1));
}

/// If the event is running, answers with the event and the player's progress in it.
void answerEvent(Turn& turn)
{
    if (!event(turn)) return;
    const Reply::Element element = turn.answer().add("player_gacha");
    // Both records go into one element: first the event's description, then the player's points
    // and whether the reward is taken.
    element.fill(event(turn));
    element.fill(turn.the("player_gacha"));
}

// Returns a random reward of this type. Each row of the type takes its chance off a number from 0
// to 999, and the row that makes it negative wins. With chances of 700, 250 and 50, the number 720
// leaves 20 after the first row and falls below 0 at the second. Rows of other types don't change
// the number, as `&&` skips the subtraction.
std::string draw(const Record& star)
{
    int left = Rules::random(1000);
    for (const Record& prize : Tables::rows("gacha"))
        if (prize["type"].is(star["type"]) && (left -= prize["chance"]) < 0) return prize["reward"].text();
    throw std::logic_error("the chances of a draw don't make 1,000");
}

const Actions gacha{
    {"item/GachaInfo", Actions::Question,
     [](Turn& turn) {
         turn.answer("banner_event_model", {Events::ofToday(turn.world, Tables::find("temple", "type", "hero"))});
         answerEvent(turn);
     }},
    {"item/doGacha",
     [](Turn& turn) {
         const int count = turn.number("count");
         const Record star = Tables::find("gacha", "type", turn.number("type"));
         turn.need(star && (count == 1 || count == 10), "invalid_access");
         // Takes the price of all draws at once, before the first reward is given.
         turn.pay(star["key"].text(), count);
         for (int i = 0; i < count; ++i) {
             turn.give(draw(star));
             turn.count("GachaCount");
         }
         // Ten draws of a type with 3 points add 30, but only while the event runs.
         if (event(turn)) turn.the("player_gacha")["point"] += count * star["points"];
         answerEvent(turn);
     }},
    {"item/doGachaEventReward",
     [](Turn& turn) {
         const Record event = Tables::find("gacha", "id", turn.number("event_id")), own = turn.the("player_gacha");
         turn.need(bool(event), "invalid_access");
         // `buy_count` serves as a flag here: 0 means that the reward hasn't been taken.
         turn.need(own["buy_count"] == 0, "already_get_event_reward");
         turn.need(own["point"] >= event["max_count"], "no_event_reward_cond");
         own["buy_count"] = 1;
         turn.give(event["reward"].text());
         answerEvent(turn);
     }},
};

} // namespace

// Plays the battles of the defence event.

#include "Events.h"

#include <algorithm>

#include "Household.h"
#include "Tables.h"
#include "Traveller.h"

namespace {

constexpr int least_level = 15;     ///< the player level that opens the event on the world map
constexpr int last_day = 24 * 3600; ///< the last day begins this many seconds before the event ends

/// On the event's last day, repeats the battle `best` as often as possible.
void fightQuickly(Session& session, const Record& event, const Record& best)
{
    const Record standing = session.world.the("event_player");
    const int count =
        std::min(event["fast_attack_max"] - standing["attack_cnt"], session.player()["ap"] / event["use_ap"]);
    if (standing["event_remain"] <= last_day && count > 0)
        session.ask("defence/doFastAttack", {{"section_id", best["section_id"].text()},
                                             {"stage_idx", best["idx"].text()},
                                             {"count", std::to_string(count)}});
}

} // namespace

/// Fights a battle of the event if one is due. Records its income separately from the campaign's income.
bool Traveller::playEvent()
{
    const Record event = Tables::find("event", "type", 1);
    if (!habits_.plays_event || session_.player()["level"] < least_level || !Events::runs(session_.world)) return false;
    if (battles_.size() % 3 != 0 || session_.player()["ap"] < event["use_ap"]) return false;

    Record known;
    const Record next = chooseAt(event["section_id"], known), best = bestOf(event["section_id"]);
    std::swap(session_.books["defence"], session_.books["event"]);
    if (best) fightQuickly(session_, event, best);
    const bool has_fought = (next || best) && fight(next ? next : best);
    Household::takeStars(session_, event["section_id"]);
    std::swap(session_.books["defence"], session_.books["event"]);
    return has_fought;
}

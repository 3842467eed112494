// Requests that only reload records: when a countdown ends, or when a screen opens.

#include <algorithm>

#include "Actions.h"

namespace {

Actions::Action sends(std::initializer_list<const char*> kinds)
{
    return [kinds = std::vector<const char*>(kinds)](Turn& turn) {
        for (const char* kind : kinds) turn.answer(turn.the(kind));
    };
}

/// Copies the towers of the previous section to a new one. The second section starts without towers, because players
/// learn in this section how to place them.
void takeTowers(World& world, const Record& section)
{
    constexpr int lesson = 2;

    // The event's section has the number 101 and no previous section. It gets the towers of the last section that the
    // player has reached.
    const int last = world.the("player")["last_section"];
    const Record before = world.find("section", "section_id", std::min(section["section_id"] - 1, last));
    if (!before || section["section_id"] <= lesson) return;
    for (const char* field : {"h1", "h2", "h3", "h4", "h5", "h6", "h7", "h8", "sub_type"})
        section[field] = before[field].text();
}

const Actions refresh{
    {"player/PlayerInfo", Actions::Question, sends({})},
    {"player/doChkLoginRewardChk", Actions::Question, sends({})},
    {"player/TimerReset", Actions::Question,
     [](Turn& turn) {
         turn.answer("hero_list", turn.world.all("hero"));
         for (const char* kind : {"player_tax", "player_equip", "player_hero"}) turn.answer(turn.the(kind));
     }},
    {"hero/HeroData", Actions::Question, sends({"player_hero"})},
    {"equip/EquipData", Actions::Question, sends({"player_equip"})},
    {"defence/SectionData", Actions::Question,
     [](Turn& turn) {
         const int id = turn.number("section_id");
         if (!turn.world.find("section", "section_id", id)) {
             const Record section = turn.world.add("section");
             section["section_id"] = id;
             section["stage_reward"] = std::string(20, '0');
             section["ah_progress"] = "000";
             section["sub_type"] = "00000000";
             takeTowers(turn.world, section);
         }
         turn.answer(turn.the("section"));
     }},
};

} // namespace

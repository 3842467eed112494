// What the client asks for again and again: at the end of its countdowns, and when a screen opens.

#include "Actions.h"

namespace {

Actions::Action sends(std::initializer_list<const char*> kinds)
{
    return [kinds = std::vector<const char*>(kinds)](Turn& turn) {
        for (const char* kind : kinds) turn.answer(turn.the(kind));
    };
}

const Actions refresh{
    {"player/PlayerInfo", sends({})},
    {"player/doChkLoginRewardChk", sends({})},
    {"player/TimerReset",
     [](Turn& turn) {
         turn.answer("hero_list", turn.world.all("hero"));
         for (const char* kind : {"player_tax", "player_equip", "player_hero"}) turn.answer(turn.the(kind));
     }},
    {"hero/HeroData", sends({"player_hero"})},
    {"equip/EquipData", sends({"player_equip"})},
    {"defence/SectionData",
     [](Turn& turn) {
         const int id = turn.number("section_id");
         if (!turn.world.find("section", "section_id", id)) {
             const Record section = turn.world.add("section");
             section["section_id"] = id;
             section["stage_reward"] = std::string(20, '0');
             section["ah_progress"] = "000";
             section["sub_type"] = "00000000";
         }
         turn.answer(turn.the("section"));
     }},
};

} // namespace

// What the client asks for again and again: at the end of its countdowns, and when a screen opens.

#include "Actions.h"

namespace {

Actions::Action sends(std::initializer_list<const char*> kinds)
{
    return [kinds = std::vector<const char*>(kinds)](World& world, const Query&, Reply& reply) {
        for (const char* kind : kinds) reply.add(world.the(kind));
    };
}

const Actions refresh{
    {"player/PlayerInfo", sends({})},
    {"player/doChkLoginRewardChk", sends({})},
    {"player/TimerReset",
     [](World& world, const Query&, Reply& reply) {
         reply.list("hero_list", world.all("hero"));
         for (const char* kind : {"player_tax", "player_equip", "player_hero"}) reply.add(world.the(kind));
     }},
    {"hero/HeroData", sends({"player_hero"})},
    {"equip/EquipData", sends({"player_equip"})},
    {"item/GachaInfo", sends({})},
    {"hero/pub/PubEventOnly", [](World&, const Query&, Reply& reply) { reply.list("pub_event_list", {}); }},
    {"event/EventInfo", sends({})},
    {"raid/RaidInfo", [](World&, const Query&, Reply& reply) { reply.list("event_defense_list", {}); }},
    {"raid/RaidPlayerData", sends({"raid_player"})},
    {"guild/GuildInfo", sends({"player_guild"})},
    {"pvp/ranking/BattleLogList",
     [](World& world, const Query&, Reply& reply) { reply.list("battle_log_list", world.all("battle_log")); }},
    {"defence/SectionData",
     [](World& world, const Query& query, Reply& reply) {
         const int id = query.number("section_id");
         if (!world.find("section", "section_id", id)) {
             const Record section = world.add("section");
             section["section_id"] = id;
             section["stage_reward"] = std::string(20, '0');
             section["ah_progress"] = "000";
             section["sub_type"] = "00000000";
         }
         reply.add(world.find("section", "section_id", id));
     }},
};

} // namespace

#include "Actions.h"
#include "Campaign.h"
#include "Guilds.h"
#include "Leagues.h"
#include "Quests.h"
#include "Ranking.h"
#include "Tables.h"

namespace {

constexpr int longest_name = 12;

const Actions account{
    {"auth/DeviceLogin", // a client starts
     [](Turn& turn) {
         Campaign::leave(turn.world);
         Quests::catchUp(turn.world);
         for (const Record& row : Tables::rows("device")) {
             const std::string kind = row.node().name();
             if (kind == "client")
                 turn.answer().fill(row);
             else
                 turn.answer((kind + "_list").c_str(), {row});
         }
     }},
    {"auth/UserLogin",
     [](Turn& turn) {
         for (const char* kind : {"player", "player_pvp", "player_hero", "player_mirrin"}) turn.answer(turn.the(kind));
         for (const std::string kind : {"hero", "item", "equip", "section", "rune"})
             turn.answer((kind + "_list").c_str(), turn.world.all(kind.c_str()));
         turn.answer("rank", Leagues::rank(turn.world));
         turn.answer("hero_rank", Ranking::ofHeroes(turn.world).rank());
         if (Guilds::own(turn.world)) Guilds::tellOwn(turn.world, turn.answer());
         turn.answer("premium_list", turn.world.all("premium"));
         Campaign::tellCards(turn.answer(), turn.world);
         for (const Record& quest : Quests::open(turn.world)) Quests::tell(quest, turn.answer());
     }},
    {"auth/doRegister",
     [](Turn& turn) {
         const std::string name = turn.text("name");
         turn.need(name.find_first_not_of(' ') != std::string::npos, "invalid_name");
         int letters = 0;
         for (const char byte : name) letters += (byte & 0xc0) != 0x80;
         turn.need(letters <= longest_name, "name_over_length");
         turn.need(name != "Ardent", "exist_user_name");
         turn.the("player")["name"] = name;
     }},
    {"auth/GameLeave", [](Turn&) {}},
};

} // namespace

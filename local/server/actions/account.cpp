#include "Actions.h"
#include "Files.h"
#include "Tables.h"

namespace {

constexpr int longest_name = 12;

/// All that an account has when it begins.
void addAccount(const World& world, Reply& reply)
{
    for (const char* kind : {"player_pvp", "player_hero"}) reply.add(world.the(kind));
    reply.list("hero_list", world.all("hero"));
    reply.list("item_list", world.all("item"));
    reply.list("equip_list", world.all("equip"));
    reply.list("section_list", world.all("section"));
    reply.list("rune_list", world.all("rune"));
    for (const Record& quest : world.all("quest")) reply.add(quest);
}

const Actions account{
    {"auth/DeviceLogin",
     [](World&, const Query&, Reply& reply) {
         const World device(file("world/device.xml"));
         reply.list("v_list", device.all("v"));
         reply.list("iap_list", device.all("iap"));
         for (const char* name : {"version", "link"}) reply.set(name, device.the("client")[name].text());
     }},
    {"auth/UserLogin", [](World& world, const Query&, Reply& reply) { addAccount(world, reply); }},
    {"auth/doRegister",
     [](World& world, const Query& query, Reply& reply) {
         const std::string name = query.text("name");
         if (name.find_first_not_of(' ') == std::string::npos) return reply.refuse("invalid_name");
         int letters = 0;
         for (const char byte : name) letters += (byte & 0xc0) != 0x80;
         if (letters > longest_name) return reply.refuse("name_over_length");
         if (name == "Ardent") return reply.refuse("exist_user_name");
         world.the("player")["name"] = name;
     }},
    {"auth/GameLeave", [](World&, const Query&, Reply&) {}},
};

} // namespace

// The login, the choice of a name, and the deletion of the account.

#include "Actions.h"
#include "Campaign.h"
#include "Editions.h"
#include "Guilds.h"
#include "Leagues.h"
#include "Players.h"
#include "Quests.h"
#include "Ranking.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

/// Checks and stores the name that the player has chosen. Refuses names with "|", which is a separator in the chat, and
/// names such as "@12", which the saved game would read as a countdown.
void takeName(Turn& turn)
{
    constexpr int shortest = 2, longest = 12;

    const std::string name = turn.name("name");
    const int letters = StringUtil::countLetters(name);
    turn.need(letters > 0, "invalid_name");
    turn.need(letters >= shortest, "name_lower_length");
    turn.need(letters <= longest, "name_over_length");
    turn.need(name.find('|') == std::string::npos, "no_special_char");
    turn.need(!Players::soundsOfficial(name), "chk_word_filter");
    turn.need(!Players::isTaken(turn.world, name), "exist_user_name");
    turn.the("player")["name"] = name;
    turn.need(turn.the("player")["name"].ends() == 0, "invalid_name");
}

void answerProduct(Turn& turn, const Record& product, bool in_cents)
{
    Reply::Element element = turn.answer().the("iap_list").add("iap");
    element.fill(product);
    if (in_cents) element.set("money", product["cents"]);
}

const Actions account{
    {"auth/DeviceLogin", Actions::Question, // sent when the client starts
     [](Turn& turn) {
         Quests::catchUp(turn.world);
         const std::string provider = turn.text("provider");
         turn.the("client")["provider"] = provider; // decides the currency of the store's prices
         for (const Record& row : Tables::rows("device")) {
             const std::string kind = row.node().name();
             if (kind == "client")
                 turn.answer().fill(row);
             else if (kind == "iap")
                 answerProduct(turn, row, Editions::sellsForDollars(provider));
             else
                 turn.answer((kind + "_list").c_str(), {row});
         }
     }},
    {"auth/UserLogin", Actions::Question,
     [](Turn& turn) {
         Campaign::refund(turn.world);
         for (const char* kind : {"player", "player_pvp", "player_hero", "player_mirrin"}) turn.answer(turn.the(kind));
         for (const std::string kind : {"hero", "item", "equip", "section", "rune"})
             turn.answer((kind + "_list").c_str(), turn.world.all(kind.c_str()));
         turn.answer("rank", Leagues::rank(turn.world));
         turn.answer("hero_rank", Ranking::ofHeroes(turn.world).rank());
         if (Guilds::own(turn.world)) Guilds::writeOwn(turn.world, turn.answer());
         turn.answer("premium_list", turn.world.all("premium"));
         for (const Record& quest : Quests::open(turn.world)) Quests::write(quest, turn.answer());
     }},
    {"auth/doRegister", takeName},
    {"auth/GameLeave",
     [](Turn& turn) {
         if (Guilds::own(turn.world)) Guilds::leave(turn.world);
         turn.the("player")["left"] = 1; // the next login begins a new game
     }},
};

} // namespace

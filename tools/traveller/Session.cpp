/*
 * Passes a player's requests directly to the server's code and keeps accounts of what they change.
 * ask() notes the purses, lets time pass, gets the answer and then books the differences under the
 * request's path. Purses are compared with that earlier copy, other belongings with the `org_`
 * fields of their records. The session's own time and the global clock must stay equal, so
 * whatever moves one sets the other.
 */
#include "Session.h"

#include "Actions.h"
#include "Calendar.h"
#include "Quests.h"
#include "Tables.h"

namespace {

constexpr double first_morning = 1'799'049'600; ///< Unix time; a Monday, because some rules depend on the weekday
constexpr double moment_of_a_tap = 1.5;

constexpr std::pair<const char*, const char*> purses[] = {
    {"gold", "g0"}, {"cash", "$0"}, {"medal", "m0"}, {"exp", "x0"}};

} // namespace

Session::Session() : moment_(first_morning)
{
    setClock(moment_);
    // The common world outlives a session, so it is replaced before the new player registers.
    World::common() = World("common");
    ask("auth/doRegister", {{"name", "Traveller"}});
}

bool Session::ask(const std::string& path, Query query)
{
    for (const Record& quest : world.all("quest"))
        if (quest.is("seq_state", int(Quests::Progress))) query.emplace("quest", quest["qseq"].text());
    std::map<std::string, int> before;
    for (const auto& [purse, thing] : purses) before[thing] = player()[purse];
    wait(moment_of_a_tap);
    const std::string answer = Actions::answer(world, path, query);
    // A message in the answer means a refusal: nothing is booked, but the time has passed.
    if (answer.find("<message type=") != std::string::npos) return false;
    book(path.substr(0, path.rfind('/')), before);
    return true;
}

/// Records what a request has changed. An item's `org_count` is its `count` before the request.
void Session::book(const std::string& source, const std::map<std::string, int>& before)
{
    auto& page = books[source];
    const auto note = [&](const std::string& thing, int amount) {
        if (amount != 0) page[thing] += amount;
    };
    for (const auto& [purse, thing] : purses) note(thing, player()[purse] - before.at(thing));
    for (const Record& item : world.all("item")) note("i" + item["item_id"].text(), item["count"] - item["org_count"]);
    for (const Record& rune : world.all("rune")) note("r" + rune["rune_id"].text(), rune["count"] - rune["org_count"]);
    // Without an `org_level`, the piece is new. Heroes count as one if they are new or their
    // `enhance` has risen, by however much.
    for (const Record& piece : world.all("equip"))
        if (piece["org_level"].text().empty()) note("e" + piece["equip_id"].text(), 1);
    for (const Record& hero : world.all("hero"))
        if (hero["org_enhance"].text().empty() || hero["org_enhance"] < hero["enhance"])
            note("h" + hero["hero_id"].text(), 1);
}

void Session::waitFor(int at)
{
    // During the hour itself, this already means tomorrow: at 8:30, waiting for 8 leads to the
    // next day, waiting for 13 to the same day.
    moment_ = Calendar::at(at, dateNow().tm_hour >= at ? 1 : 0);
    setClock(moment_);
}

int Session::has(const std::string& item_key) const
{
    return world.find("item", "item_id", Tables::find("ItemModelList", "key", item_key)["id"])["count"];
}

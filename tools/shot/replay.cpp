/*
 * Computes a whole battle with the server's rules and lets the client's battle engine play it.
 * `showReplay` loads the tables first, because the squads are built from them, then picks an
 * opponent for the place and has `Fight` write its course into a reply. The text of that reply is
 * parsed again and given to the engine, so the battle takes the same form as an answer from the
 * server.
 */
#include "replay.h"

#include <map>

#include "Files.h"
#include "Tables.h"
#include "game/common/BattleEngine.h"
#include "platform/Classes.h"
#include "platform/Stage.h"
#include "squads/Fight.h"

namespace {

Squad squadOf(const std::string& name, std::initializer_list<int> heroes, int level)
{
    Squad squad{.name = name};
    for (const int hero : heroes) {
        squad.fighters.push_back(Squads::fighter(hero, level, 1));
        // Counted after the fighter is added, so places start at 1 and follow the order of
        // `heroes`.
        squad.fighters.back().place = int(squad.fighters.size());
    }
    return squad;
}

Squad otherFor(const std::string& place, const Squad& own)
{
    constexpr int guardian = 211, boss = 210;
    constexpr double more_than_can_be_taken = 1e9;
    // Only the beginning of the place counts here: "depth-1" and "depth-2" meet the same guardian.
    // Guardian and boss are made from the power of the player's squad, and any other place, such
    // as "arena-1", gets a fixed squad.
    if (place.starts_with("depth")) return Squads::guardian(guardian, own.power());
    if (place.starts_with("raid")) return Squads::boss(boss, own.power(), more_than_can_be_taken);
    return squadOf("Morgana", {112, 310, 412, 206, 108, 203, 409, 212}, 20);
}

} // namespace

void showReplay(const std::vector<std::string>& words)
{
    const std::string place = words.empty() ? "arena-1" : words[0];
    const unsigned seed = words.size() > 1 ? unsigned(std::stoi(words[1])) : 1;
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    Squad own = squadOf("Ardent", {111, 411, 309, 207, 107, 404, 308, 410}, 20);
    own.runes = {{"Atk", 0.08}, {"Health", 0.08}};
    Reply reply("en");
    Fight(own, otherFor(place, own), seed).write(reply.root(), place);

    const auto engine = std::dynamic_pointer_cast<BattleEngine>(Classes::make("game.battle.BattleBase"));
    Stage::root().add(engine);
    // The engine starts when `prepare` calls back, not before. The lambda holds a shared pointer,
    // so the engine exists until then.
    engine->prepare(Element::parse(reply.text()).root, [engine] { engine->start(); });
}

// Battles of squads: arena, dungeon, raid and conquest.

#include "Depths.h"
#include "Household.h"
#include "Raids.h"
#include "Tables.h"
#include "Wars.h"

namespace {

constexpr double battle = 15; ///< seconds for each battle: players skip most replays

void playArena(Session& session)
{
    constexpr int equal = 2;
    // Must come first, because the opponents are then looked up in the world.
    session.ask("pvp/ranking/BattleList");
    while (session.player()["bp"] > 0 || session.has("BpPotion") > 0) {
        const Record opponent = session.world.find("opponent", "idx", equal);
        // A refusal has to end the loop: if no point or potion is spent, its condition would stay
        // true.
        if (!opponent || !session.ask("pvp/ranking/doBattle", {{"target_id", opponent["id"].text()}})) break;
        session.wait(battle);
    }
    if (session.player()["league_reward_remain"] == 0) session.ask("pvp/ranking/doGetLeagueReward");
}

void playDungeon(Session& session)
{
    while (session.player()["dp"] > 0 || session.has("DpPotion") > 0) {
        const int floors = int(Tables::rows("DungeonModelList").size());
        // Tries the floor after the last cleared one, but stays on the top floor: with 50 floors,
        // 7 cleared lead to floor 8, and 50 cleared to floor 50 again.
        const std::string floor = std::to_string(std::min(floors, Depths::cleared(session.world) + 1));
        if (!session.ask("dungeon/doDungeonBattle", {{"level", floor}})) break;
        session.wait(battle);
    }
}

void playRaid(Session& session)
{
    // Reads the record anew at each use, because one from before a refused request must not be
    // used any more.
    const auto raider = [&] { return session.world.the("raid_player"); };
    while (Raids::runs(session.world) && raider()["delayup_remain"] == 0 &&
           (raider()["rp"] > 0 || session.has("RpPotion") > 0)) {
        if (!session.ask("raid/doBattle")) break;
        session.wait(battle);
    }
    // Asked after the battles, since these may have changed which rewards are due.
    for (const std::string type : {"1", "2"})
        if (Raids::reward(session.world, type == "2")) session.ask("raid/doGetReward", {{"type", type}});
}

/// Composes three equal runes into a better one, and wears the strongest rune of each type.
void setRunes(Session& session)
{
    for (const Record& model : Tables::rows("RuneModelList")) {
        const auto held = [&] { return session.world.find("rune", "rune_id", model["id"]); };
        const int worn = held()["equiped"];
        // Worn runes are kept out of the composition: with 8 held and 1 worn, 7 are free, so the
        // count is 2. Since `held()` looks again each time, runes composed here can be composed
        // further if their own row comes later in the table.
        if (model["next_id"] > 0 && held()["count"] - worn >= 3)
            session.ask("rune/doCompose",
                        {{"rune_id", model["id"].text()}, {"count", std::to_string((held()["count"] - worn) / 3)}});
    }
    std::string types;
    int slot = 1;
    // Goes from the highest level down, so the first rune found of a type is its strongest, and
    // `types` then excludes the weaker ones.
    for (int level = 10; level > 0; --level)
        for (const Record& model : Tables::rows("RuneModelList")) {
            const std::string type = model["type"].text();
            if (model["level"] != level || types.find(type + " ") != std::string::npos) continue;
            if (session.world.find("rune", "rune_id", model["id"])["count"] == 0) continue;
            if (slot > session.player()["rune_slot_max"] || slot > 7) return;
            types += type + " ";
            const std::string place = std::to_string(slot++);
            if (session.world.the("player_equip")["rune" + place].is(model["id"])) continue;
            // `slot` has already moved on, so 2 means that place 1 is about to be filled. The old
            // runes are cleared only at this point, before any new one is worn; clearing later
            // would take off runes that were just put on.
            if (slot == 2 && session.world.the("player_equip")["rune1"] > 0) session.ask("rune/doClearRuneEquip");
            session.ask("rune/doEquipRune", {{"rune_id", model["id"].text()}, {"order", place}});
        }
}

} // namespace

/// Takes part in a war. Gives no orders, so the heroes act on their own.
void Sports::joinConquest(Session& session)
{
    constexpr double moment = 10;
    const Query team{{"type", std::to_string(int(Wars::OfPlayers))}};
    // Looks the war up at each call, because its state changes while the loops below wait. Game
    // time stands still without `wait()`, so a loop without it would never end.
    const auto state = [&] { return Wars::state(Wars::of(session.world, Wars::OfPlayers)); };
    if (!session.ask("pre3/doJoin", team)) return;
    while (state() == Wars::State::Gathering) session.wait(moment);
    session.ask("cq/Enter", team);
    while (state() != Wars::State::Over) session.wait(moment);
}

void Sports::play(Session& session)
{
    // Runes and squad come before the battles, so that these are fought with the day's best
    // equipment.
    setRunes(session);
    session.ask("pvp/squad/doAutoSquad");
    playRaid(session);
    playArena(session);
    playDungeon(session);
}

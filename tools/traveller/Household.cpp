// Collects rewards, and spends what the player owns.

#include "Household.h"

#include <algorithm>

#include "Depths.h"
#include "Guilds.h"
#include "Mail.h"
#include "Quests.h"
#include "Tables.h"

namespace {

using Ids = std::vector<std::string>;

/// Returns the ids of all records of a kind that pass a test.
template <class Test>
Ids idsOf(const Session& session, const char* kind, const char* id, Test test)
{
    // The ids are gathered before the caller acts, so a caller can send requests while looping
    // without holding records that the answers may change.
    Ids ids;
    for (const Record& record : session.world.all(kind))
        if (test(record)) ids.push_back(record[id].text());
    return ids;
}

// The meaning of the result depends on the goal: a value of the player, the number of heroes or
// pieces at `value` or above, or 0 or 1 for stars. A goal not listed gives 0, so `isDone()` then
// depends on the quest's counter.
int reached(const World& world, const std::string& goal, int value)
{
    const auto count = [&](const char* kind, auto test) {
        const Records all = world.all(kind);
        return int(std::ranges::count_if(all, test));
    };
    // For the star goals, `value` is a section id. `stage_reward` has one digit per battle, so
    // battle 10 is at index 9. A shorter text or a '0' there means that the battle has no star
    // yet.
    const auto stars = [&](std::size_t battle) {
        const std::string won = world.find("section", "section_id", value)["stage_reward"].text();
        return won.size() >= battle && won[battle - 1] > '0' ? 1 : 0;
    };
    const Record player = world.the("player");
    if (goal == "PlayerLevelReach") return player["level"];
    if (goal == "WinRankingPvpReach") return player["win"];
    if (goal == "ClearDungeonReach") return Depths::cleared(world);
    if (goal == "GuildReach") return player["guild_id"];
    if (goal == "ClearDefence10StageReach") return stars(10);
    if (goal == "ClearDefence20StageReach") return stars(20);
    if (goal == "HeroLevelReach") return count("hero", [=](const Record& hero) { return hero["level"] >= value; });
    if (goal == "EnhanceEquipLevelReach")
        return count("equip", [=](const Record& piece) { return piece["level"] >= value; });
    // A hero counts once if either of its two tower levels is high enough.
    if (goal == "TowerLevelReach")
        return count("hero",
                     [=](const Record& hero) { return hero["sub_type1"] >= value || hero["sub_type2"] >= value; });
    return 0;
}

/// Returns whether a goal of a quest is reached, either by the quest's counter or by what the player owns.
bool isDone(const Session& session, const Record& quest, const std::string& slot)
{
    const Record row = Quests::row(quest);
    // The slot number completes the field names: slot "2" reads `max_count2`, `cond2`, `value2`
    // and `count2`. A slot with a wanted count of 0 is done at once.
    const int wanted = row["max_count" + slot];
    if (quest["count" + slot] >= wanted) return true;
    const std::string goal = row["cond" + slot].text();
    // Star goals yield at most 1, so they are compared with 1 instead of `wanted`. Other goals
    // need the full number: "HeroLevelReach" with value 10 and count 3 needs three heroes of level
    // 10 or higher.
    return reached(session.world, goal, row["value" + slot]) >= (goal.starts_with("ClearDefence") ? 1 : wanted);
}

// Moves one quest through its states with a request for each: intro, reached goals, ready,
// complete. It stops at the first slot that isn't done, so calling it for an unfinished quest
// sends at most the intro and reports of earlier slots.
void claim(Session& session, const std::string& qseq)
{
    // Looks the quest up again on each call, because every request can change its state and
    // counters. A record kept from the start could be outdated.
    const auto quest = [&] { return session.world.find("quest", "qseq", qseq); };
    const Record row = Quests::row(quest());
    const Query named{{"quest_id", row["group_id"].text()}, {"quest_seq", row["seq"].text()}};
    if (quest()["seq_state"] < Quests::Progress) session.ask("quest/doCheckIntro", named);
    for (const std::string slot : {"1", "2", "3", "4"}) {
        if (!isDone(session, quest(), slot)) return;
        // A full counter needs no report. Only goals met through what the player owns, while the
        // counter is still too low, are reported with `doCheckReach`.
        if (quest()["count" + slot] >= row["max_count" + slot]) continue;
        Query reach = named;
        reach.emplace("idx", slot);
        session.ask("quest/doCheckReach", reach);
    }
    if (quest()["seq_state"] < Quests::Ready) session.ask("quest/doCheckReady", named);
    // The state is read once more, so the reward is requested only if the quest really is ready
    // now, not if the previous request failed or the quest is already past this state.
    if (quest().is("seq_state", int(Quests::Ready))) session.ask("quest/doCheckComplete", named);
}

void joinGuild(Session& session)
{
    constexpr int guilds = 12;
    // Tries ids 12 down to 1. A refusal leaves `guild_id` at 0 and leads to the next id; the first
    // success ends the loop.
    for (int id = guilds; id > 0 && session.player()["guild_id"] == 0; --id)
        session.ask("guild/doJoin", {{"guild_id", std::to_string(id)}});
}

/// Takes the gifts of the guild's members and sends a gift to each of them.
void exchangeGifts(Session& session)
{
    const int self = session.player()["id"];
    Ids members;
    for (const Record& member : Guilds::members(session.world))
        if (member["player_id"] != self) members.push_back(member["player_id"].text());
    const auto waits = [&](const std::string& giver, const std::string& taker, const char* what) {
        return session.world.find("guild_gift", "giver", giver, "taker", taker)[what] > 0;
    };
    for (const std::string& member : members) {
        if (waits(member, std::to_string(self), "waits")) session.ask("guild/doGetRecv", {{"target", member}});
        // The points are read again for each member, since sending can use them up. Without
        // points, the loop still goes on to take gifts from the remaining members.
        if (session.world.the("player_guild")["gift_point"] > 0 && !waits(std::to_string(self), member, "rests"))
            session.ask("guild/doSendGift", {{"target", member}});
    }
}

} // namespace

void Household::keep(Session& session)
{
    // Quests are claimed after each step, so that their rewards are available to the next one.
    // `collect()` comes before `open()` and `trade()`, which can then use what it brought in.
    for (const auto step : {collect, open, trade, callHeroes, teach, forge}) {
        step(session);
        claimQuests(session);
    }
}

/// Claims the rewards of all finished quests, until no new quest appears.
void Household::claimQuests(Session& session)
{
    const auto all = [&] { return session.world.all("quest").size(); };
    // Claiming can unlock further quests, so passes repeat while the number of quests grows. If 5
    // quests become 6 during a pass, another pass follows; if it stays at 6, the loop ends.
    // Without quests, there is no pass.
    for (std::size_t known = 0; known != all();) {
        known = all();
        for (const Record& quest : Quests::open(session.world)) claim(session, quest["qseq"].text());
    }
}

void Household::collect(Session& session)
{
    constexpr int cooldown_allowed = 30 * 60;
    const auto player = [&](const char* field) { return int(session.player()[field]); };
    const auto tax = [&](const char* field) { return int(session.world.the("player_tax")[field]); };

    // `tutorial` is 0 during the tutorial. Daily rewards, guild and stars are skipped then, but
    // taxes and mails are still collected.
    if (player("tutorial") > 0) {
        if (player("can_attendance") > 0) session.ask("town/doAttendance");
        if (player("event_remain") == 0 && player("event_chk") > 0) session.ask("player/getEventFirstReward");
        if (player("golden_remain") == 0 && player("golden_chk") > 0) session.ask("player/getGoldenReward");
        if (player("guild_id") == 0) joinGuild(session);
        if (session.world.the("player_guild")["reward"] > 0) session.ask("guild/getReward");
        exchangeGifts(session);
        for (const std::string& id : idsOf(session, "section", "section_id", [](const Record&) { return true; }))
            takeStars(session, std::stoi(id));
    }
    // A failed request must end the loop, because the counters in the condition might not change
    // and it would repeat forever.
    while (tax("normal_use") < tax("normal_max") && tax("normal_remain") <= cooldown_allowed)
        if (!session.ask("town/doNormalTax")) break;
    if (tax("special_enable") == 2) session.ask("town/doSpecialTax");
    while (session.has("RareTax") > 0 && tax("rare_use") < tax("rare_max"))
        if (!session.ask("town/doRareTax")) break;
    for (const std::string& id : idsOf(session, "mail", "id", Mail::holdsGift))
        session.ask("mail/doGetReward", {{"mail_id", id}});
    // Must come after the gifts are taken, or they could be deleted with their mails.
    if (!session.world.all("mail").empty()) session.ask("mail/doDelAll");
}

/// Claims the rewards for the stars that the player has won in a section of the campaign. Rewards 3 and 4 are for elite
/// battles, and are claimed with another request.
void Household::takeStars(Session& session, int section_id)
{
    const Record model = Tables::find("SectionModelList", "id", section_id);
    const auto section = [&] { return session.world.find("section", "section_id", section_id); };
    int stars = 0;
    // Adds the digits of all battles: "3203" gives 8 stars.
    for (const char digit : section()["stage_reward"].text()) stars += digit - '0';
    for (const int reward : {1, 2, 3, 4}) {
        const std::string idx = std::to_string(reward), more = reward > 2 ? "2" : "";
        // The stored number is treated as the highest reward claimed, so rewards must be claimed
        // in ascending order. With `get_reward` at 1, reward 1 is skipped and reward 2 is still
        // possible. Rewards 3 and 4 are compared with `get_reward2`.
        if (stars >= model["reward" + idx + "_req_count"] && section()["get_reward" + more] < reward)
            session.ask("defence/doGetSectionReward" + more,
                        {{"section_id", std::to_string(section_id)}, {"idx", idx}});
    }
}

void Household::open(Session& session)
{
    for (const Record& model : Tables::rows("ItemModelList")) {
        const auto held = [&] { return int(session.world.find("item", "item_id", model["id"])["count"]); };
        const auto use = [&](const char* action) {
            return session.ask(action, {{"item_id", model["id"].text()}, {"count", "1"}});
        };
        if (model.is("type", "Package"))
            while (held() > 0 && use("item/doPackage")) {
            }
        // A `compose_cnt` of 0 must be excluded, since any number held would satisfy the loop
        // below. With a count of 10 and 25 pieces held, two compositions are possible.
        if (model["compose_cnt"] > 0 && (!model.is("type", "HeroPiece") || mayGrow(session, model["piece_id"])))
            while (held() >= model["compose_cnt"] && use("item/doCompose")) {
            }
    }
    // Tickets come last, so those found in packages above are used in the same call.
    for (const Record& ticket : Tables::rows("gacha")) {
        const std::string key = ticket["key"].text();
        while (!key.empty() && session.has(key) > 0 &&
               session.ask("item/doGacha", {{"type", ticket["type"].text()}, {"count", "1"}})) {
        }
    }
}

/// Buys the best goods of the medal shop, but keeps some medals for towers, which are more important. Then spends
/// friend points and gold.
void Household::trade(Session& session)
{
    constexpr int own_medals = -1, kept_for_towers = 300, gold_kept = 100, potions_wanted = 20;
    for (const Record& goods : Tables::rows("MarketPvpModelList")) {
        // Of goods with consecutive ids, such as 106 to 110, buy only the last one, which is usually the best.
        if (Tables::find("MarketPvpModelList", "id", goods["id"] + 1)) continue;
        // Medals are counted without the reserve: a player with 350 has 50 to spend here. Goods
        // with another `use_item` are paid with that item, without a reserve.
        const auto has = [&] {
            return goods["use_item"] == own_medals
                       ? session.player()["medal"] - kept_for_towers
                       : int(session.world.find("item", "item_id", goods["use_item"])["count"]);
        };
        while (has() >= goods["sell_price"] &&
               session.ask("pvp/market/doBuy", {{"market_id", goods["id"].text()}, {"count", "1"}})) {
        }
    }
    // Chosen anew for each purchase: potions until 20 are held, then "Gacha1". With 18 potions,
    // two more are bought before the choice changes.
    const auto friendly = [&] {
        const char* key = session.has("ApPotion") < potions_wanted ? "ApPotion" : "Gacha1";
        return Tables::find("ItemModelList", "key", key);
    };
    while (session.world.the("player_mirrin")["friend_point"] >= friendly()["friend_price"] &&
           session.ask("mirrin/doBuy", {{"item_id", friendly()["id"].text()}, {"count", "1"}})) {
    }
    const Record scroll = Tables::find("ItemModelList", "key", "Recruit3");
    // The reserve is added to the price, so a scroll for 300 needs 400, and 100 remain after the
    // last purchase at the least.
    while (session.player()["cash"] >= scroll["sell_value"] + gold_kept &&
           session.ask("item/doBuy", {{"item_id", scroll["id"].text()}, {"count", "1"}})) {
    }
}

#include "Conquests.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "Calendar.h"
#include "Editions.h"
#include "Gathering.h"
#include "Guilds.h"
#include "Language.h"
#include "Mail.h"
#include "Tables.h"
#include "Wars.h"

namespace {

constexpr int minute = 60, hour = 60 * minute;

Record rule(int kind)
{
    return Tables::find("conquest", "kind", kind);
}

// Schedule

std::string clockOf(double moment)
{
    char text[32];
    const std::tm at = Calendar::dateOf(moment);
    std::strftime(text, sizeof text, "%H:%M", &at);
    return text;
}

/// Returns the day of the next conquest, which begins in two days at the latest.
const char* nameOfDay(double moment)
{
    return moment < Calendar::at(0, 1) ? "Today |" : moment < Calendar::at(0, 2) ? "Tomorrow |" : "In two days |";
}

/// The times of a conquest, in seconds since 1970. A conquest is a period in which many wars are fought.
struct Held {
    double opens = 0;
    double closes = 0; ///< players can't join a war after this time
    double ends = 0;   ///< players can't take their rewards after this time
};

Held heldAt(const Record& rule, double moment)
{
    // Begins with yesterday's conquests, because the last one may continue after midnight.
    for (int at = rule["from"] - 24;; at += rule["hours"]) {
        const double opens = Calendar::at(at, 0, moment), next = Calendar::at(at + rule["hours"], 0, moment);
        const double closes = std::min(next, opens + rule["minutes"] * minute);
        const double ends = std::min(next, closes + rule["reward_minutes"] * minute);
        if (ends > moment && Calendar::dateOf(opens).tm_wday != rule["rest_day"]) return {opens, closes, ends};
    }
}

/// Returns the times of the current or next conquest. A conquest doesn't close for a player who is still fighting in a
/// war.
Held heldFor(const World& world, int kind)
{
    constexpr double war_lasts = 10 * minute;
    const double now = secondsNow();
    const std::string phase = world.the("conquest")["phase"].text();
    if (phase == "open") return {now - hour, now + hour, now + hour};
    if (phase == "reward") return {now - 2 * hour, now - hour, now + hour};
    if (phase == "closed") return {now + hour, now + 2 * hour, now + 2 * hour};
    Held held = heldAt(rule(kind), now);
    const Record war = Wars::of(world, kind);
    if (war && Wars::state(war) != Wars::State::Over) {
        // The conquest may be over by now, but it stays open for this player until their war ends.
        if (held.opens > now) held = {now, now, now};
        held.closes = std::max(held.closes, now + war_lasts - war["starts"].secondsSinceEnd());
        held.ends = std::max(held.ends, held.closes);
    }
    return held;
}

void writeDays(const Record& rule, const Record& times)
{
    times["month"] = dateNow().tm_mon;
    times["last_day"] = Calendar::daysOfMonth();
    std::string days;
    for (int day = 1; day <= Calendar::daysOfMonth(); ++day)
        if (Calendar::weekday(day) != rule["rest_day"]) days += (days.empty() ? "" : ",") + std::to_string(day);
    times["days"] = days;
}

// Standings of the guilds and clans. The results of wars that players took part in are saved as `conquest_standing`.
// The results of all other wars are simulated.

using Conquests::Standing;

Record standingOf(int kind, const Record& who)
{
    const Record known = World::common().find("conquest_standing", "kind", kind, "id", who["id"]);
    const Record standing = known ? known : World::common().add("conquest_standing");
    standing["kind"] = kind;
    for (const char* field : {"id", "name", "grade"}) standing[field] = who[field];
    return standing;
}

/// Returns the simulated results of a guild or clan in the month of `today`, up to that day. Strong guilds and clans
/// win more. Each month, their luck changes.
Standing simulated(const Record& who, double might, const std::tm& today)
{
    constexpr double least = 35, more = 45, luck = 0.3;
    const int turn = who["id"] * 7919 + today.tm_mon * 104729;
    might *= 1 - luck * (turn % 100) / 100;
    const auto [wars, victories] = Conquests::fought(today.tm_mday - 1 + today.tm_hour / 24.0, might);
    return {who["id"], who["grade"], who["name"].text(), int(wars * (least + more * might)), victories};
}

std::vector<Standing> standings(int kind, int Standing::*by, const std::tm& today = dateNow())
{
    std::vector<Standing> all;
    const auto add = [&](const Records& sides) {
        for (std::size_t i = 0; i < sides.size(); ++i)
            all.push_back(simulated(sides[i], 1 - double(i) / double(sides.size()), today));
    };
    if (kind == Wars::OfGuilds) {
        Guilds::visitAll(add);
    } else {
        Records clans = Tables::rows("clans");
        std::erase_if(clans, [](const Record& clan) { return clan["might"] == 0; });
        std::ranges::stable_sort(clans, std::greater(), [](const Record& clan) { return int(clan["might"]); });
        add(clans);
    }
    for (const Record& kept : World::common().all("conquest_standing")) {
        if (kept["kind"] != kind) continue;
        auto known = std::ranges::find(all, int(kept["id"]), &Standing::id);
        if (known == all.end()) known = all.insert(all.end(), {kept["id"], kept["grade"], kept["name"].text()});
        known->points += kept["points"];
        known->victories += kept["victories"];
    }
    std::erase_if(all, [by](const Standing& one) { return one.*by == 0; });
    std::ranges::stable_sort(all, std::greater(), by);
    return all;
}

int rankOf(const std::vector<Standing>& all, int id)
{
    const auto own = std::ranges::find(all, id, &Standing::id);
    return own == all.end() ? 0 : 1 + int(own - all.begin());
}

/// Sends the war's prize to the player, if they have entered the war. The first call for a war also adds its result to
/// the standings of the guilds or clans.
void pay(World& world, const Record& war, const Wars::Outcome& outcome)
{
    if (const Record prize = Tables::find("conquest", "place", outcome.own); outcome.own > 0)
        Mail::send(world, prize["title"].text(), prize["text"].text(), prize["reward"].text());
    if (war["is_counted"] > 0 || war["kind"] == Wars::OfPlayers) return;
    war["is_counted"] = 1;
    if (war["kind"] == Wars::OfClans) World::common().the("conquest_best")["name"] = outcome.best;
    for (const Record& side : Wars::sides(war)) {
        const int place = outcome.places[int(side["banner"])];
        const Record standing = standingOf(war["kind"], side);
        standing["points"] += Tables::find("conquest", "place", place)["points"];
        standing["victories"] += place == 1;
        if (const Record guild = World::common().find("guild", "id", side["id"]);
            war["kind"] == Wars::OfGuilds && guild)
            guild[place == 1 ? "win" : "lose"] += 1;
    }
}

void settle(World& world)
{
    Wars::settle(world, [&](const Record& war, const Wars::Outcome& outcome) { pay(world, war, outcome); });
}

/// Returns the reward for the rank of the player's guild, or an empty record if the guild has no rank.
Record rewardForRank(const World& world, const std::tm& today = dateNow())
{
    const int rank = rankOf(standings(Wars::OfGuilds, &Standing::points, today), Guilds::own(world)["id"]);
    return Tables::rewardFor(rank, "GcqRewardModelList", "gcq_id", 1);
}

/// Whether the player has taken the reward of the day. `moment` is a time on that day.
bool hasTakenReward(const World& world, double moment = secondsNow())
{
    const Record own = world.the("conquest");
    return own["is_taken"] > 0 || own["rewarded"] == Calendar::today(moment); // old saved games contain the day
}

/// Returns today's reward for the rank of the player's guild, or an empty record if the player has taken it already.
Record owedReward(const World& world)
{
    return hasTakenReward(world) ? Record{} : rewardForRank(world);
}

void beginMonth()
{
    const Record month = World::common().the("conquest_month");
    const int now = Calendar::month(), known = month["month"];
    month["month"] = now;
    if (known == now || known == now % 100) return; // old saved games contain the month without the year
    for (const Record& standing : World::common().all("conquest_standing")) World::common().remove(standing);
}

} // namespace

Conquests::Fought Conquests::fought(double days, double might)
{
    constexpr double a_day = 2, rarely = 0.15, often = 0.4;
    const int wars = 1 + int(a_day * days);
    return {wars, int(wars * (rarely + often * might))};
}

void Conquests::beginDay(World& world)
{
    settle(world); // the rank depends on the last wars
    const Record own = world.the("conquest");
    const double that_day = world.the("player")["daily_remain"].ends() - 1;
    const bool was_taken = hasTakenReward(world, that_day);
    world.the("player_gcq")["cq3_join"] = own["clan_joins"] = own["is_taken"] = 0;
    if (was_taken || !Editions::hasConquests(world.the("client")["provider"].text())) return;
    if (const Record tier = rewardForRank(world, Calendar::dateOf(that_day)))
        Mail::send(world, rule(Wars::OfGuilds)["name"].text(), "You had earned this. |", tier["reward"].text());
}

void Conquests::update(World& world)
{
    const Record joins = world.the("player_gcq"), guild = Guilds::own(world);
    settle(world);
    beginMonth();
    joins["player_id"] = world.the("player")["id"];
    joins["cq3_join_max"] = rule(Wars::OfPlayers)["joins"];
    if (guild) {
        const Record standing =
            World::common().find("conquest_standing", "kind", int(Wars::OfGuilds), "id", guild["id"]);
        guild["cq_join"] = standing["day"] == Calendar::today() ? int(standing["joins"]) : 0;
        guild["cq_join_max"] = rule(Wars::OfGuilds)["joins"];
    }
}

bool Conquests::isOpen(const World& world, int kind)
{
    const Held held = heldFor(world, kind);
    return held.opens <= secondsNow() && secondsNow() < held.closes;
}

bool Conquests::mayJoin(const World& world, int kind)
{
    const int most = rule(kind)["joins"];
    return (kind == Wars::OfGuilds  ? Guilds::own(world)["cq_join"]
            : kind == Wars::OfClans ? world.the("conquest")["clan_joins"]
                                    : world.the("player_gcq")["cq3_join"]) < most;
}

void Conquests::count(World& world, int kind, int joins)
{
    // Each day, the count begins at 0. It must not become negative when a player withdraws from a war that they joined
    // yesterday.
    const auto add = [joins](Record::Field joined) { joined = std::max(0, joined + joins); };
    if (kind == Wars::OfPlayers) add(world.the("player_gcq")["cq3_join"]);
    if (kind == Wars::OfClans) add(world.the("conquest")["clan_joins"]);
    const Record guild = Guilds::own(world);
    if (kind != Wars::OfGuilds || !guild) return;
    const Record standing = standingOf(kind, guild);
    add(guild["cq_join"]);
    standing["joins"] = guild["cq_join"];
    standing["day"] = Calendar::today();
}

void Conquests::writeSchedule(const World& world, int kind, Reply::Element answer)
{
    constexpr int open = -1, rewards = -10;
    const std::string name = kind == Wars::OfGuilds ? "gcq" : "gcq3";
    const Held held = heldFor(world, kind);
    const double now = secondsNow();
    // The seconds are rounded up, because the client doesn't start a countdown of 0 seconds.
    const auto secondsTo = [now](double moment) { return int(std::ceil(moment - now)); };
    const bool is_open = held.opens <= now && now < held.closes, pays = now >= held.closes;
    const Held next = pays ? heldAt(rule(kind), held.ends) : held;

    pugi::xml_document document;
    const Record times(document.append_child("next_time")), row(document.append_child("row"));
    times["next_remain"] = is_open ? open : pays ? rewards : secondsTo(held.opens);
    Calendar::stamp(times["next_start"], next.opens);
    Calendar::stamp(times["next_end"], next.closes);
    times["day_name"] = nameOfDay(next.opens);
    times["day_start"] = clockOf(next.opens);
    times["day_end"] = clockOf(next.closes);
    times["ing_remain"] = is_open ? secondsTo(held.closes) : 0;
    if (kind == Wars::OfGuilds) writeDays(rule(kind), times);
    row["name"] = rule(kind)["name"];
    row["id"] = kind;
    row[name + "_remain"] = pays ? secondsTo(held.ends) : 0;

    Reply::Element element = answer.the((name + "_main_list").c_str()).add((name + "_main").c_str());
    element.fill(row);
    element.the("next_time").fill(times);
}

std::vector<Standing> Conquests::clans()
{
    return standings(Wars::OfClans, &Standing::points);
}

void Conquests::writeRanking(By by, Reply::Element answer)
{
    constexpr std::size_t most = 100;
    const auto field = by == Points ? &Standing::points : &Standing::victories;
    Reply::Element list = answer.the("rank_list");
    int rank = 0;
    for (const Standing& one : standings(Wars::OfGuilds, field)) {
        if (std::size_t(rank) == most) break;
        Reply::Element row = list.add("battle_player");
        row.set("rank", ++rank);
        row.set("id", one.id);
        row.set("name", one.name);
        row.set("level", one.grade);
        row.set("ladder", one.*field);
    }
}

void Conquests::writeGuild(const World& world, Reply::Element answer)
{
    answer.the("player_rank").set("cq_reward", !owedReward(world));
    const Record guild = Guilds::own(world);
    if (!guild) return;
    const auto by_points = standings(Wars::OfGuilds, &Standing::points),
               by_victories = standings(Wars::OfGuilds, &Standing::victories);
    const int rank = rankOf(by_points, guild["id"]), rank_win = rankOf(by_victories, guild["id"]);
    guild["ladder"] = rank_win > 0 ? by_victories[rank_win - 1].victories : 0;
    Reply::Element element = answer.the("guild");
    element.fill(guild);
    Reply::Element standing = element.the("cq_rank");
    standing.set("rank", rank);
    standing.set("point", rank > 0 ? by_points[rank - 1].points : 0);
    standing.set("rank_win", rank_win);
}

Record Conquests::reward(const World& world)
{
    const Held held = heldFor(world, Wars::OfGuilds);
    const bool is_time = held.closes <= secondsNow() && secondsNow() < held.ends;
    return is_time ? owedReward(world) : Record{};
}

void Conquests::takeReward(World& world)
{
    world.the("conquest")["is_taken"] = 1;
}

void Conquests::writeClans(const World& world, Reply::Element answer)
{
    Reply::Element list = answer.the("clanwar_msg_model_list");
    pugi::xml_document document;
    const auto write = [&](const std::string& key, const std::string& text) {
        const Record row(document.append_child("row"));
        row["key"] = key;
        row["value"] = text;
        list.add("clan_msg_model").fill(row);
    };
    const Held held = heldFor(world, Wars::OfClans);
    const bool is_open = held.opens <= secondsNow();
    const std::string from = clockOf(held.opens), to = clockOf(held.closes);
    write("battle_page", is_open ? withNames("Until $1 |", {to}) : withNames("From $1 on |", {from}));
    write("battle_time",
          is_open ? withNames("The war is open until $1. |", {to}) : withNames("The next war opens at $1. |", {from}));
    const Records& clans = Tables::rows("clans");
    const auto loudest =
        std::ranges::max_element(clans, {}, [](const Record& clan) { return int(clan["member_count"]); });
    write("pop", withNames("Loudest fans: $1 |", {(*loudest)["name"].text()}));
    const auto best = Conquests::clans();
    const char *const matches[] = {"first", "sec", "third", "fourth"}, *const order[] = {"_one", "_two", "_three"};
    const char* const places[] = {"first_place", "second_place", "third_place"};
    for (std::size_t i = 0; i < std::size(places) && i < best.size(); ++i) write(places[i], best[i].name);
    if (const std::string hero = World::common().the("conquest_best")["name"].text(); !hero.empty())
        write("mvp", withNames("Best fighter: $1 |", {hero}));
    const auto clans_of = Gathering::matchesOfClans();
    for (std::size_t match = 0; match < std::size(matches); ++match)
        for (std::size_t i = 0; i < std::size(order); ++i)
            write(matches[match] + std::string(order[i]), clans_of[match][i]["name"].text());
    write("winner", best.front().name);
    write("no_msg", !mayJoin(world, Wars::OfClans) ? "You have fought enough for today. |"
                    : is_open                      ? "Fans gather for the next war. |"
                                                   : withNames("The next war opens at $1. |", {from}));
}

#include "Raids.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <random>
#include <sstream>
#include <utility>

#include "Calendar.h"
#include "Guilds.h"
#include "Language.h"
#include "Ranking.h"
#include "Rules.h"
#include "Strength.h"
#include "Tables.h"

namespace {

constexpr int minute = 60, hour = 60 * minute;
constexpr char no_raid = '0', was_won = '1', was_lost = '9';

Record rule(const char* kind)
{
    for (const Record& row : Tables::rows("raid"))
        if (row.node().name() == std::string(kind)) return row;
    return {};
}

Records bosses()
{
    Records rows = Tables::rows("raid");
    std::erase_if(rows, [](const Record& row) { return row["id"] == 0; });
    return rows;
}

bool isRaidDay(int of_month)
{
    return Calendar::weekday(of_month) != rule("time")["rest_day"];
}

/// Returns the time of the next boss after `moment`, at least five minutes later.
double nextRaid(double moment)
{
    constexpr double soon = 5 * minute;

    const Record time = rule("time");
    for (int hours = 0;; hours += time["hours"])
        if (const double next = Calendar::at(hours, 0, moment);
            next >= moment + soon && Calendar::dateOf(next).tm_wday != time["rest_day"])
            return next;
}

// Attacks by simulated players

struct Blow {
    double at; ///< in seconds since 1970
    const Rival* rival;
    int damage;
};

/// Returns a number between 0 and 1. The same arguments always give the same number.
double chance(int seed, int of)
{
    std::minstd_rand numbers(unsigned(seed * 7919 + of * 104729 + 1));
    numbers.discard(3);
    return double(numbers()) / double(std::minstd_rand::max());
}

/// Returns all attacks by simulated players in this raid, including future ones.
std::vector<Blow> blows(const Record& raid)
{
    const Record others = rule("others");
    const double power = raid["power"], length = rule("time")["minutes"] * minute, began = raid["began"].real();
    const double weakest = power * others["from"].real(), strongest = power * others["to"].real();
    const double join = others["join"].real(), damage = others["damage"].real();
    const int seq = raid["seq"], times = others["times"];
    std::vector<Blow> all;
    for (const Rival& rival : Rivals::all()) {
        if (rival.power < weakest || rival.power > strongest || chance(rival.id, seq) > join) continue;
        for (int i = 0; i < times; ++i) {
            const int seed = rival.id * 16 + i;
            const double luck = 0.7 + 0.6 * chance(seq, seed);
            all.push_back({began + length * chance(seed, seq), &rival, int(rival.power * damage * luck)});
        }
    }
    std::ranges::sort(all, {}, &Blow::at);
    return all;
}

std::vector<Blow> struckSoFar(const Record& raid)
{
    std::vector<Blow> all = blows(raid);
    const double now = raid.is("phase", "boss") ? secondsNow() : raid["ended"].real();
    std::erase_if(all, [now](const Blow& blow) { return blow.at > now; });
    return all;
}

std::int64_t own(const World& world)
{
    std::int64_t sum = 0;
    for (const Record& blow : world.all("raid_blow")) sum += blow["point"];
    return sum;
}

int healthLeft(const World& world, const Record& raid)
{
    std::int64_t left = raid["max_hp"] - own(world);
    for (const Blow& blow : struckSoFar(raid)) left -= blow.damage;
    return int(std::max<std::int64_t>(0, left));
}

// Rankings

Ranking ofDay(const World& world)
{
    std::map<int, int> best;
    for (const Blow& blow : struckSoFar(world.the("raid")))
        best[blow.rival->id] = std::max(best[blow.rival->id], blow.damage);
    return {world, world.the("raid_player")["point_one"], [best](const Rival& rival) {
                const auto known = best.find(rival.id);
                return known == best.end() ? 0 : known->second;
            }};
}

/// Returns the ranking of the month. The damage of a simulated player is the sum of two numbers: the damage in the
/// latest raid, unless it ended in another month, and invented damage for the first `days` days of the month.
Ranking ofMonth(const World& world, int days = dateNow().tm_mday - 1)
{
    const Record raid = world.the("raid");
    std::map<int, std::int64_t> sums;
    if (raid.is("phase", "boss") || raid["id"] == Calendar::month(raid["ended"].real()))
        for (const Blow& blow : struckSoFar(raid)) sums[blow.rival->id] += blow.damage;
    const double damage = rule("others")["damage"].real();
    return {world, world.the("raid_player")["point"], [=](const Rival& rival) {
                const auto known = sums.find(rival.id);
                const double before = damage * rival.power * std::floor(days * 2 * chance(days / 4, rival.id));
                return std::int64_t(before) + (known == sums.end() ? 0 : known->second);
            }};
}

/// Adds the five guilds whose members have done the most damage together.
void writeGuilds(const World& world, const Record& raid, Reply::Element list)
{
    constexpr std::size_t most = 5;

    std::map<std::string, std::int64_t> sums;
    for (const Blow& blow : struckSoFar(raid))
        if (const std::string guild = Guilds::nameFor(world, *blow.rival); !guild.empty()) sums[guild] += blow.damage;
    if (const Record guild = Guilds::own(world); guild && own(world) > 0) sums[guild["name"].text()] += own(world);
    std::vector<std::pair<std::int64_t, std::string>> guilds;
    for (const auto& [name, sum] : sums) guilds.emplace_back(sum, name);
    std::ranges::sort(guilds, std::greater());
    for (std::size_t place = 0; place < std::min(most, guilds.size()); ++place) {
        Reply::Element row = list.add("battle_player");
        row.set("rank", int(place) + 1);
        row.set("name", guilds[place].second);
        row.set("ladder", std::to_string(guilds[place].first));
    }
}

// The course of a raid

/// Returns the squad's power with the health that its heroes have without equipment. Otherwise, new armour would
/// strengthen the next boss more than the squad.
int powerWithoutArmour(const World& world, std::vector<Fighter> fighters)
{
    for (Fighter& fighter : fighters)
        fighter.hp = Strength::ofHero(world.find("hero", "hero_id", fighter.hero_id), "hp");
    return Squad{.fighters = std::move(fighters)}.power();
}

/// Returns the power of the next boss: the power of the player's best possible squad. If the squad that fought the last
/// boss was stronger, returns the power of that squad. So players can't get a weaker boss by removing heroes or
/// equipment for a while.
int powerFor(const World& world, const Record& raid)
{
    constexpr int weakest = 2000;
    return std::max({weakest, powerWithoutArmour(world, Squads::strongest(world)), int(raid["met"])});
}

void begin(World& world, const Record& raid)
{
    const Record others = rule("others"), player = world.the("raid_player");
    for (const Record& blow : world.all("raid_blow")) world.remove(blow);
    player["point_one"] = player["rank_one"] = 0;
    player["delayup_remain"] = 0;
    const Records all = bosses();
    raid["seq"] += 1;
    raid["boss_id"] = all[std::size_t(raid["seq"] - 1) % all.size()]["id"];
    raid["power"] = powerFor(world, raid);
    raid["met"] = 0;
    Calendar::stamp(raid["began"], secondsNow() + raid["remain"] - rule("time")["minutes"] * minute);
    double health = raid["power"] * others["damage"].real() * others["left_over"].real();
    for (const Blow& blow : blows(raid)) health += blow.damage;
    raid["max_hp"] = int(health);
}

/// Stores the raid's result, and the player's rank, which depends on their best battle. The raid may have ended long
/// ago, while the player was away.
void end(World& world, const Record& raid)
{
    const Record player = world.the("raid_player");
    if (raid["max_hp"] == 0) begin(world, raid); // a test or tool has set the phase without calling `begin()`
    const double ended = std::min(secondsNow(), raid["began"].real() + rule("time")["minutes"] * minute);
    Calendar::stamp(raid["ended"], ended);
    raid["hp"] = raid.is("phase", "won") ? 0 : std::max(1, healthLeft(world, raid));
    if (player["point_one"] > 0) player["reward_one"] = ofDay(world).rank();
    if (raid["id"] != Calendar::month(ended)) return;
    std::string results = raid["results"].text();
    char& day = results[Calendar::dateOf(ended).tm_mday - 1];
    if (day != was_won) day = raid.is("phase", "won") ? was_won : was_lost;
    raid["results"] = results;
}

/// Returns the time at which a phase ends that began at `moment`.
double endOf(const std::string& phase, double moment)
{
    const Record time = rule("time");
    if (phase == "idle") return moment + 3 * hour;
    if (phase == "ready" && !Raids::restToday()) return moment + time["first_minutes"] * minute;
    if (phase == "ready" || phase == "rest") return nextRaid(moment);
    return moment + time[phase == "boss" ? "minutes" : "told_minutes"] * minute;
}

/// Begins the phase in the field `phase`, as if this had happened at `moment`.
void enter(World& world, const Record& raid, double moment = secondsNow())
{
    const std::string phase = raid["phase"].text();
    raid["entered"] = phase;
    const bool is_given = raid["remain"] > 0 && !raid["remain"].text().starts_with('@');
    raid["remain"].countDownTo(is_given ? secondsNow() + raid["remain"] : endOf(phase, moment));
    if (phase == "boss") begin(world, raid);
    if (phase == "won" || phase == "lost" || (phase == "rest" && raid["max_hp"] == 0)) end(world, raid);
}

/// Begins the ranking of a new month. For a new player, also simulates the results of the raids earlier this month.
void beginMonth(World& world, const Record& raid)
{
    const std::tm today = dateNow();
    const int month = Calendar::month();
    if (raid["id"] == month) return;
    const Record player = world.the("raid_player");
    // The reward for last month depends on the player's rank on the last day of that month.
    const int days = Calendar::dateOf(Calendar::at(0, -today.tm_mday)).tm_mday - 1;
    if (player["point"] > 0) player["reward"] = ofMonth(world, days).rank();
    player["point"] = player["rank"] = 0;
    const bool is_first = raid["id"] == 0;
    raid["id"] = month;
    std::string results(31, no_raid);
    for (int day = 1; is_first && day < today.tm_mday; ++day)
        if (isRaidDay(day)) results[day - 1] = chance(day, month) < 0.6 ? was_won : was_lost;
    raid["results"] = results;
}

/// Returns the phase that follows the present one. On the rest day, no boss comes: the present phase begins again.
std::string next(const World& world, const Record& raid)
{
    if (raid.is("phase", "boss")) return healthLeft(world, raid) == 0 ? "won" : "lost";
    if (raid.is("phase", "won") || raid.is("phase", "lost")) return "rest";
    return Raids::restToday() ? raid["phase"].text() : "boss";
}

void writeDays(const Record& raid, Reply::Element element)
{
    const std::tm today = dateNow();
    const std::string results = raid["results"].text();
    std::string days, of_days;
    for (int day = 1; day <= Calendar::daysOfMonth(); ++day) {
        const char result = results[day - 1];
        if (result == no_raid && !isRaidDay(day)) continue;
        days += (days.empty() ? "" : ",") + std::to_string(day);
        of_days += result;
    }
    element.set("days", days);
    element.set("result", of_days);
    element.set("last_day", Calendar::daysOfMonth());
    element.set("month", today.tm_mon);
}

/// Adds the latest attacks, the newest first.
void writeBlows(const World& world, const Record& raid, Reply::Element list)
{
    constexpr std::size_t most = 12;

    struct Line {
        double at;
        std::string name;
        int damage;
    };
    std::vector<Line> lines;
    for (const Blow& blow : struckSoFar(raid)) lines.push_back({blow.at, blow.rival->name, blow.damage});
    for (const Record& blow : world.all("raid_blow"))
        lines.push_back({blow["time"].real(), world.the("player")["name"].text(), blow["point"]});
    std::ranges::sort(lines, std::greater(), &Line::at);
    lines.resize(std::min(lines.size(), most));
    for (const Line& line : lines) {
        Reply::Element row = list.add("log");
        row.set("name", line.name);
        row.set("point", line.damage);
        row.set("time", std::to_string(line.at));
    }
}

/// Returns the time until the next boss comes, such as "2h 30m". In some phases of the raid, `remain` is this time. In
/// the other phases, the schedule tells when the next boss comes after the end of the phase.
std::string timeToNext(const Record& raid)
{
    const bool is_known = raid.is("phase", "idle") || raid.is("phase", "ready") || raid.is("phase", "rest");
    const double now = secondsNow(), remain = raid["remain"];
    const int minutes = int(std::ceil((is_known ? remain : nextRaid(now + remain) - now) / minute));
    return minutes < 60 ? withNumbers("#m |", {minutes}) : withNumbers("#h #m |", {minutes / 60, minutes % 60});
}

} // namespace

void Raids::update(World& world)
{
    const Record raid = world.the("raid"), player = world.the("raid_player");
    beginMonth(world, raid);
    if (raid["phase"].text().empty()) raid["phase"] = "ready";
    if (!raid["entered"].is(raid["phase"])) enter(world, raid);
    const bool has_fallen = raid.is("phase", "boss") && healthLeft(world, raid) == 0;
    while (raid["remain"] == 0 || (has_fallen && raid.is("phase", "boss"))) {
        // The other phases pass while the player is away, but a boss waits for the player.
        const double ended = secondsNow() - std::max(0.0, raid["remain"].secondsSinceEnd());
        raid["phase"] = next(world, raid);
        enter(world, raid, raid.is("phase", "boss") ? secondsNow() : ended);
    }
    if (player["point_one"] > 0) player["rank_one"] = ofDay(world).rank();
    if (player["point"] > 0) player["rank"] = ofMonth(world).rank();
}

bool Raids::restToday()
{
    return !isRaidDay(dateNow().tm_mday);
}

bool Raids::runs(const World& world)
{
    return world.the("raid").is("phase", "boss");
}

Squad Raids::boss(const World& world)
{
    const Record raid = world.the("raid"), boss = findIn(bosses(), "id", raid["boss_id"]);
    Squad squad = Squads::boss(raid["boss_id"], raid["power"], healthLeft(world, raid));
    std::istringstream habits(boss["habit"].text());
    std::string rune;
    for (double value = 0; habits >> rune >> value;) squad.runes[rune] = value;
    return squad;
}

std::string Raids::place(const World& world)
{
    return "raid-" + world.the("raid")["boss_id"].text();
}

int Raids::strike(World& world, std::int64_t damage)
{
    const Record raid = world.the("raid"), player = world.the("raid_player"), blow = world.add("raid_blow");
    const int taken = int(std::min<std::int64_t>(damage, healthLeft(world, raid)));
    raid["met"] = std::max(int(raid["met"]), powerWithoutArmour(world, Squads::of(world).fighters));
    Calendar::stamp(blow["time"]);
    blow["point"] = taken;
    player["point"] += taken;
    player["point_one"] = std::max(int(player["point_one"]), taken);
    player["delayup_remain"].countDown(rule("battle")["rest_seconds"]);
    return taken;
}

int Raids::pay(World& world)
{
    const Record player = world.the("player");
    const int gold = Rules::withBonuses(world, "gold", rule("battle")["gold"] * player["level"]);
    player["gold"] += gold;
    return gold;
}

void Raids::write(const World& world, Reply::Element answer)
{
    constexpr int leaders = 5;

    const Record raid = world.the("raid"), boss = findIn(bosses(), "id", raid["boss_id"]);
    const bool has_boss = !raid.is("phase", "idle") && !raid.is("phase", "ready"), fights = runs(world);
    Reply::Element element = answer.the("raid");
    for (const char* field : {"id", "seq"}) element.set(field, raid[field]);
    element.set("notice", std::to_string(dateNow().tm_mon + 1) + "/" + std::to_string(raid["id"] / 100));
    writeDays(raid, element);

    Reply::Element event = element.add("event");
    event.set("type", !has_boss ? "none" : fights ? "boss" : raid.is("phase", "rest") ? "reward" : "boss_end");
    pugi::xml_document document;
    const Record next(document.append_child("event"));
    next["notice"] = timeToNext(raid);
    event.fill(next);
    if (has_boss) {
        event.fill(boss);
        event.set("boss_id", raid["boss_id"]);
        event.set("boss_power", raid["power"]);
        event.set("hp", fights ? healthLeft(world, raid) : int(raid["hp"]));
        event.set("max_hp", raid["max_hp"]);
    }
    Reply::Element coming = element.add("next");
    coming.set("type", fights || raid.is("phase", "won") || raid.is("phase", "lost") ? "reward" : "boss");
    coming.set("remain", raid["remain"]);

    writeBlows(world, raid, element.the("log_list"));
    if (!has_boss) return;
    ofMonth(world).write(element.the("raid_rank_list"), leaders);
    ofDay(world).write(element.the("raid_one_rank_list"), leaders);
    writeGuilds(world, raid, element.the("raid_guild_rank_list"));
}

void Raids::writeRanking(const World& world, bool of_month, Reply::Element list)
{
    (of_month ? ofMonth(world) : ofDay(world)).write(list);
}

Record Raids::reward(const World& world, bool of_month)
{
    const int rank = world.the("raid_player")[of_month ? "reward" : "reward_one"];
    return Tables::rewardFor(rank, "RaidRewardModelList", "reward_id", 1 + of_month);
}

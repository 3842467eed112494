#include "Leagues.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>

#include "Calendar.h"
#include "Guilds.h"
#include "Mail.h"
#include "Rules.h"
#include "Tables.h"
#include "squads/Fight.h"

namespace {

constexpr int hour = 3600, day = 24 * hour;

struct Standing {
    const Rival* rival; ///< null for the player
    int points;
    bool beaten = false; ///< whether the player's last battle against `rival` was a successful attack
};

/// Returns the points that a simulated player deserves: the stronger the squad, the more.
double deserved(const Rival& rival)
{
    const Record rules = Leagues::rule("standing");
    return rules["weakest"] + (rules["strongest"] - rules["weakest"]) * rival.might;
}

int leagueAt(int points)
{
    int league = 1;
    for (const Record& row : Tables::rows("arena"))
        if (row["league"] > 0 && points >= row["from"]) league = row["league"];
    return league;
}

/// Changes the points of a simulated player, who stays in the same league. Otherwise, a beaten opponent could drop into
/// the player's league, and lower the player's rank.
int changed(int points, int change)
{
    const int league = leagueAt(points), least = Leagues::rule("league", league)["from"];
    const Record next = Leagues::rule("league", league + 1);
    return std::max(least, next ? std::min(points + change, next["from"] - 1) : points + change);
}

/// Returns the points of all simulated players. The points depend on their strength, on their battles with the player,
/// and on luck, which slowly changes over several days.
std::vector<Standing> standings(const World& world)
{
    const double now = secondsNow();
    std::vector<Standing> all;
    for (const Rival& rival : Rivals::all()) {
        const int days = 2 + rival.id % 5;
        const double turn = std::fmod(now / (days * day) + rival.id * std::numbers::phi, 1);
        const double luck = rival.temper["luck"] * std::sin(2 * std::numbers::pi * turn);
        all.push_back({&rival, int(deserved(rival) + luck)});
    }
    for (const Record& past : world.all("rival")) {
        const auto known = std::ranges::find(all, &Rivals::find(past["id"]), &Standing::rival);
        known->points = changed(known->points, past["points"]);
        known->beaten = past["beaten"] > 0;
    }
    return all;
}

int rankIn(const World& world, int league, int points)
{
    return 1 + int(std::ranges::count_if(standings(world), [&](const Standing& other) {
               return other.points > points && leagueAt(other.points) == league;
           }));
}

bool hasFought(const Record& player)
{
    return player["win"] + player["lose"] > 0;
}

/// Sets the player's points and league. A single defeat doesn't relegate a player who has just been promoted.
void moveTo(const Record& player, int points)
{
    player["ladder"] = points;
    const int reached = leagueAt(points), own = Leagues::rule("league", player["league"])["from"];
    if (reached > player["league"] || points < own - Leagues::rule("points")["mercy"]) player["league"] = reached;
}

/// Adds a battle to the log. Fields that begin with "player" describe the attacker, those with "target" the defender.
void log(World& world, const Rival& rival, bool won, int points, bool was_attacked, double at)
{
    constexpr std::size_t kept = 50;

    const Record player = world.the("player");
    const Records known = world.all("battle_log");
    const int last = known.empty() ? 0 : known.back()["id"];
    if (known.size() >= kept) world.remove(known.front());
    const std::string own = was_attacked ? "target" : "player", other = was_attacked ? "player" : "target";
    const Record battle = world.add("battle_log");
    battle["id"] = last + 1;
    battle["direction"] = was_attacked;
    battle[own + "_name"] = player["name"];
    battle[own + "_guild"] = player["guild_name"];
    battle[other + "_name"] = rival.name;
    battle[other + "_guild"] = Guilds::nameFor(world, rival);
    battle["result"] = won;
    battle["point"] = points;
    Calendar::stamp(battle["battle_at"], at);
}

// Attacks

/// Chooses a simulated player of similar strength who attacks the player. Aggressive ones, and those whom the player
/// has beaten, are chosen more often.
const Rival* chooseAttacker(const World& world, int power)
{
    constexpr double weaker = 0.6, stronger = 1.05;

    std::vector<std::pair<const Rival*, int>> willing;
    int sum = 0;
    for (const auto& [rival, points, beaten] : standings(world)) {
        if (rival->power < power * weaker || rival->power > power * stronger) continue;
        sum += rival->temper["attacks"] * (beaten ? rival->temper["revenge"] : 1);
        willing.emplace_back(rival, sum);
    }
    if (willing.empty()) return nullptr;
    const int drawn = Rules::random(sum);
    return std::ranges::find_if(willing, [&](const auto& one) { return drawn < one.second; })->first;
}

/// Simulates the attacks on the player since the last call, one every few hours. Players who have never fought aren't
/// attacked.
void letRivalsCome(World& world)
{
    const Record rules = Leagues::rule("attacks"), player = world.the("player");
    Record::Field next = world.the("arena_player")["attack_remain"];
    if (next > 0 || player["level"] < rules["level"] || !hasFought(player)) return;
    const auto rest = [&] { return (rules["from_hours"] + Rules::random(rules["more_hours"] + 1)) * hour; };
    const Squad own = Squads::of(world);
    const int power = own.power();
    double ago = next.text().empty() ? -rest() : std::min(next.secondsSinceEnd(), double(rules["days"] * day));
    for (; ago >= 0; ago -= rest())
        if (const Rival* rival = power > 0 ? chooseAttacker(world, power) : nullptr) {
            const Fight battle(own, rival->squad, unsigned(Rules::random(1'000'000'000)));
            Leagues::score(world, *rival, battle.won(), true, secondsNow() - ago);
        }
    next.countDown(-ago);
}

} // namespace

Record Leagues::rule(const std::string& kind, int number)
{
    for (const Record& row : Tables::rows("arena"))
        if (row.node().name() == kind && (number == 0 || row["league"] == number || row["idx"] == number)) return row;
    return {};
}

void Leagues::update(World& world)
{
    letRivalsCome(world);
    const Record player = world.the("player");
    player["refresh_cost"] = rule("rest")["cost"];
    // Players who have never fought can't claim the league's daily reward. The others can, from midnight on.
    if (!hasFought(player) || player["league_reward_remain"] > 0)
        player["league_reward_remain"] = player["daily_remain"];
}

std::string Leagues::dailyReward(const World& world)
{
    const int league = world.the("player")["league"];
    return Tables::rewardFor(rank(world), "LeagueRewardModelList", "league", league)["reward"].text();
}

void Leagues::beginDay(World& world)
{
    const Record player = world.the("player");
    const bool was_collected = player["league_reward_remain"].ends() >= player["daily_remain"].ends();
    const int missed = !was_collected + Rules::missedDays(world);
    if (hasFought(player) && missed > 0)
        Mail::send(world, "League reward |", "You had earned this. |", Rules::times(dailyReward(world), missed));
}

int Leagues::rank(const World& world)
{
    const Record player = world.the("player");
    return hasFought(player) ? rankIn(world, player["league"], player["ladder"]) : 0;
}

int Leagues::rank(const World& world, const Rival& rival)
{
    const Record player = world.the("player");
    const int reached = points(world, rival), league = leagueAt(reached);
    if (!player["league"].is(league)) return 0;
    return rankIn(world, league, reached) + (hasFought(player) && player["ladder"] >= reached);
}

int Leagues::points(const World& world, const Rival& rival)
{
    const std::vector<Standing> all = standings(world);
    return std::ranges::find(all, &rival, &Standing::rival)->points;
}

int Leagues::score(World& world, const Rival& rival, bool won, bool was_attacked, double at)
{
    const Record rules = rule("points"), player = world.the("player");
    // Counts strength, not luck: a stronger opponent must never bring less.
    const int ahead = int(deserved(rival) - player["ladder"]) / rules["step"];
    int change =
        std::clamp(won ? rules["won"] + ahead : rules["lost"] - ahead, int(rules["least"]), int(rules["most"]));
    if (was_attacked) change = (change + 1) / 2;
    if (!won) change = -std::min(change, int(player["ladder"]));

    Record past = world.find("rival", "id", rival.id);
    if (!past) {
        past = world.add("rival");
        past["id"] = rival.id;
    }
    past["points"] -= change;
    past["beaten"] = won && !was_attacked;
    if (!was_attacked) player[won ? "win" : "lose"] += 1;
    moveTo(player, player["ladder"] + change);
    log(world, rival, won, change, was_attacked, at);
    return change;
}

void Leagues::writeRanking(const World& world, int league, Reply::Element answer)
{
    constexpr std::size_t most = 100;

    const Record player = world.the("player");
    std::vector<Standing> rows = standings(world);
    std::erase_if(rows, [&](const Standing& row) { return leagueAt(row.points) != league; });
    if (player["league"] == league && hasFought(player)) rows.insert(rows.begin(), {nullptr, player["ladder"]});
    std::ranges::stable_sort(rows, std::greater(), &Standing::points);

    Reply::Element list = answer.the("rank_list");
    for (std::size_t place = 0; place < std::min(most, rows.size()); ++place) {
        Reply::Element row = list.add("battle_player");
        row.set("rank", int(place) + 1);
        row.set("ladder", rows[place].points);
        if (const Rival* rival = rows[place].rival)
            rival->write(world, row);
        else
            for (const char* field : {"id", "name", "guild_name", "level"}) row.set(field, player[field].text());
    }
}

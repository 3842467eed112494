// The simulated players in the player's guild. They log in, send gifts, join, answer invitations and promote the
// player.

#include <algorithm>

#include "Calendar.h"
#include "Guilds.h"
#include "Language.h"
#include "Mail.h"
#include "Rivals.h"
#include "Rules.h"
#include "Tables.h"

namespace {

constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;

/// Sends the player a letter from world/rivals.xml. In its text, `names` replace $1, $2 and so on.
void sendLetter(World& world, const char* occasion, const std::vector<std::string>& names,
                const std::string& reward = "")
{
    const Record letter = findIn(Tables::rows("rivals"), "of", occasion);
    Mail::send(world, letter["title"].text(), withNames(letter["text"].text(), names), reward);
}

/// Returns the average number of seconds between two logins of a simulated player. Those who attack often in the arena
/// also log in more often.
int pauseOf(const Rival& rival)
{
    return 10 * hour / (1 + rival.temper["attacks"]);
}

/// Whether the member is the guild's master, but inactive. A player can take over the guild from such a master.
bool isAsleep(const Record& member)
{
    return member["grade"] == Guilds::Master && Rivals::find(member["player_id"]).temper["attacks"] <= 1;
}

/// Decides whether a simulated player sends a gift to another member. The first gift is a greeting. Later gifts are
/// sent only in return for a gift, or if `is_generous` is true.
void give(World& world, int giver, int taker, bool is_generous)
{
    const bool is_greeting = !world.find("guild_gift", "giver", giver, "taker", taker);
    const Record own = Guilds::gift(world, giver, taker), other = Guilds::gift(world, taker, giver);
    if (is_greeting || is_generous || other["waits"] > 0) own["waits"] = 1;
    other["waits"] = 0;
}

/// Simulates the member's logins since the last call. At each login, the member contributes to the guild and may send
/// gifts.
void comeBy(World& world, const Record& guild, const Record& member)
{
    constexpr int merit = 4;

    const int pause = pauseOf(Rivals::find(member["player_id"]));
    const double late = std::max(0.0, member["comes"].secondsSinceEnd());
    const int logins = 1 + int(late / pause);
    Calendar::stamp(member["last_login_at"], secondsNow() - late + (logins - 1) * pause);
    member["contribution"] += logins * merit;
    guild["contribution"] += logins * merit;
    for (const Record& other : Guilds::members(world))
        if (Guilds::isPlayer(other))
            give(world, member["player_id"], other["player_id"], logins > 1 || Rules::random(6) == 0);
    member["comes"].countDown(pause / 2 + Rules::random(pause));
}

bool isFree(const World& world, const Rival& rival)
{
    return rival.guild_name.empty() && !world.find("guild_member", "player_id", rival.id);
}

bool hasRoom(const Record& guild)
{
    return guild["cur_member"] < guild["max_member"];
}

/// Lets simulated players join the guild: the first ones every few minutes, later ones up to 8 hours apart.
void recruit(World& world, const Record& guild)
{
    constexpr int longest = 8 * hour, spread = 12;

    std::string names;
    while (guild["is_public"] > 0 && !guild["newcomer"].text().empty() && guild["newcomer"] == 0 && hasRoom(guild)) {
        std::vector<const Rival*> free;
        for (const Rival& rival : Rivals::all())
            if (isFree(world, rival)) free.push_back(&rival);
        if (free.empty()) break;
        const int level = world.the("player")["level"];
        std::ranges::stable_sort(free, {}, [&](const Rival* rival) { return std::abs(rival->level - level); });
        const Rival& newcomer = *free[Rules::random(std::min(spread, int(free.size())))];
        const double late = std::max(0.0, guild["newcomer"].secondsSinceEnd());
        Guilds::enter(world, guild, newcomer);
        Guilds::settle(world);
        names += (names.empty() ? "" : ", ") + newcomer.name;
        guild["newcomer"].countDown(std::min(longest, 2 * minute << std::min(10, int(guild["cur_member"]) - 1)) - late);
    }
    if (!names.empty()) sendLetter(world, "joined", {names});
}

/// Simulated players who have joined the guild by themselves don't answer. If the guild is full, those who want to join
/// it answer as soon as there is room.
void answerInvitations(World& world, const Record& guild)
{
    for (const Record& guest : world.all("guild_guest")) {
        if (guest["answers"] > 0) continue;
        const Rival& rival = Rivals::find(guest["player_id"]);
        const bool comes = isFree(world, rival) && rival.id % 4 > 0, is_alone = Guilds::nameFor(world, rival).empty();
        if (comes && !hasRoom(guild)) continue;
        world.remove(guest);
        if (Guilds::member(world, rival.id)) continue;
        if (comes) Guilds::enter(world, guild, rival);
        Guilds::settle(world);
        sendLetter(world, comes ? "accepted" : is_alone ? "declined" : "loyal", {rival.name});
    }
}

/// Promotes the player to vice master after large contributions. This happens only once after joining a guild.
void noticeMerit(World& world, const Record& guild)
{
    constexpr int merit = 100;

    const Record row = world.the("player_guild"), mine = Guilds::self(world);
    if (mine["grade"] != Guilds::Member || mine["contribution"] < merit || row["was_raised"] > 0) return;
    mine["grade"] = int(Guilds::Vice);
    row["was_raised"] = 1;
    sendLetter(world, "raised", {guild["name"].text()});
}

/// Updates old saved games, in which the members have no `guild_id`, and the list of members doesn't contain the
/// player.
void complete(World& world)
{
    const Record player = world.the("player"), row = world.the("player_guild"),
                 guild = world.find("guild", "id", player["guild_id"]);
    if (!guild || world.find("guild_member", "guild_id", guild["id"])) return;
    for (const Record& member : world.all("guild_member")) member["guild_id"] = guild["id"];
    const Record mine = Guilds::enter(world, guild, player["id"], player["name"].text(), player["level"]);
    for (const char* field : {"grade", "contribution", "join_at"}) mine[field] = row[field];
}

} // namespace

Record Guilds::enter(World& world, const Record& guild, const Rival& newcomer)
{
    const Record member = enter(world, guild, newcomer.id, newcomer.name, newcomer.level);
    Calendar::stamp(member["last_login_at"], secondsNow() - Rules::random(pauseOf(newcomer)));
    member["comes"].countDown(minute + Rules::random(hour)); // new members log in soon
    return member;
}

void Guilds::awaitNewcomers(const Record& own_guild)
{
    own_guild["newcomer"].countDown(2 * minute);
}

void Guilds::invite(World& world, const Rival& rival)
{
    if (world.find("guild_guest", "player_id", rival.id)) return;
    const Record guest = world.add("guild_guest");
    guest["player_id"] = rival.id;
    guest["answers"].countDown(minute + Rules::random(4 * minute));
}

void Guilds::invite(World& world, World& player)
{
    if (own(player)) return sendLetter(world, "loyal", {player.the("player")["name"].text()});
    const Record guild = own(world);
    const std::string lock = lockOf(guild["id"]);
    sendLetter(player, lock.empty() ? "invited" : "invited_to_locked",
               {world.the("player")["name"].text(), guild["name"].text(), lock});
}

void Guilds::contribute(World& world, int points)
{
    const Record guild = own(world);
    if (!guild) return;
    for (const Record& record : {guild, self(world)}) record["contribution"] += points;
}

void Guilds::beginDay(World& world)
{
    const Record guild = own(world), row = world.the("player_guild");
    const int missed = (row["reward"] > 0) + Rules::missedDays(world);
    if (guild && missed > 0) sendLetter(world, "reward", {guild["name"].text()}, dailyReward(guild, missed));
    row["reward"] = 1;
}

void Guilds::update(World& world)
{
    constexpr int away = 4 * day, buffs_a_day = 2;

    complete(world);
    const Record guild = own(world);
    if (!guild) {
        if (world.the("player")["guild_id"] > 0) sendLetter(world, "expelled", {});
        return forget(world);
    }
    if (guild["buf_remain"] == 0) guild["buf_type"] = 0;
    if (guild["day"] != Calendar::today()) { // a new day, or a new guild
        guild["day"] = Calendar::today();
        guild["buf_count"] = buffs_a_day;
    }
    for (const Record& member : members(world)) {
        if (member["comes"] > 0 || isPlayer(member)) continue;
        if (isAsleep(member))
            Calendar::stamp(member["last_login_at"], std::min(member["last_login_at"].real(), secondsNow() - away));
        else
            comeBy(world, guild, member);
    }
    answerInvitations(world, guild);
    recruit(world, guild);
    noticeMerit(world, guild);
    settle(world);
}

// What happens in the player's guild by itself: members come by and send gifts, newcomers join, merit is noticed.

#include <algorithm>

#include "Guilds.h"
#include "Mail.h"
#include "Rivals.h"
#include "Rules.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;

/// Letters stand in world/rivals.xml; $1 is somebody's name.
void write(World& world, const char* occasion, const std::string& name, const std::string& reward = "")
{
    const Record letter = findIn(Tables::rows("rivals"), "of", occasion);
    std::string text = letter["text"].text();
    for (std::size_t place = 0; (place = text.find("$1", place)) != std::string::npos; place += name.size())
        text.replace(place, 2, name);
    Mail::send(world, letter["title"].text(), text, reward);
}

/// Who likes to fight looks in more often.
int pauseOf(const Rival& rival)
{
    return 10 * hour / (1 + rival.temper["attacks"]);
}

/// One of the old and silent ones, who may have left for good.
bool isAsleep(const Record& member)
{
    return member["grade"] == Guilds::Master && Rivals::find(member["player_id"]).temper["attacks"] <= 1;
}

/// He answers a gift in any case; now and then he sends one of himself, or while the player is away.
void comeBy(const Record& guild, const Record& member)
{
    constexpr int merit = 4;

    const int pause = pauseOf(Rivals::find(member["player_id"]));
    const double late = std::max(0.0, member["comes"].over());
    const int visits = 1 + int(late / pause);
    member["last_login_at"] = int(secondsNow() - late + (visits - 1) * pause);
    member["contribution"] += visits * merit;
    guild["contribution"] += visits * merit;
    if (member["owes"] > 0 || visits > 1 || Rules::random(6) == 0) member["recv_state"] = 1;
    member["owes"] = 0;
    member["comes"].countDown(pause / 2 + Rules::random(pause));
}

bool isFree(const World& world, const Rival& rival)
{
    return rival.guild_name.empty() && !Guilds::member(world, rival.id);
}

bool hasRoom(const Record& guild)
{
    return guild["cur_member"] < guild["max_member"];
}

/// The next ones take longer: word of a new guild spreads fast, and then everybody has heard it.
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
        const Rival& newcomer = *free[std::size_t(Rules::random(std::min(spread, int(free.size()))))];
        const double late = std::max(0.0, guild["newcomer"].over());
        Guilds::enter(world, newcomer);
        Guilds::settle(world);
        names += (names.empty() ? "" : ", ") + newcomer.name;
        guild["newcomer"].countDown(std::min(longest, 2 * minute << std::min(10, int(guild["cur_member"]) - 1)) - late);
    }
    if (!names.empty()) write(world, "joined", names);
}

void answerInvitations(World& world, const Record& guild)
{
    for (const Record& guest : world.all("guild_guest")) {
        if (guest["answers"] > 0) continue;
        const Rival& rival = Rivals::find(guest["player_id"]);
        world.remove(guest);
        const bool comes = isFree(world, rival) && hasRoom(guild) && rival.id % 4 > 0;
        if (comes) Guilds::enter(world, rival);
        Guilds::settle(world);
        write(world, comes ? "accepted" : rival.guild_name.empty() ? "declined" : "loyal", rival.name);
    }
}

void noticeMerit(World& world, const Record& guild)
{
    constexpr int merit = 100;

    const Record row = world.the("player_guild");
    if (row["grade"] != Guilds::Member || row["contribution"] < merit || row["was_raised"] > 0) return;
    row["grade"] = int(Guilds::Vice);
    row["was_raised"] = 1;
    write(world, "raised", guild["name"].text());
}

} // namespace

Record Guilds::enter(World& world, const Rival& newcomer)
{
    const int now = int(secondsNow());
    const Record member = world.add("guild_member");
    member["player_id"] = newcomer.id;
    member["player_name"] = newcomer.name;
    member["player_level"] = newcomer.level;
    member["grade"] = int(Member);
    member["join_at"] = now;
    member["last_login_at"] = now - Rules::random(pauseOf(newcomer));
    member["comes"].countDown(minute + Rules::random(hour)); // who is new is greeted soon
    member["owes"] = 1;
    return member;
}

void Guilds::awaitNewcomers(const Record& own_guild)
{
    own_guild["newcomer"].countDown(2 * minute);
}

void Guilds::invite(World& world, int player_id)
{
    const Record guest = world.add("guild_guest");
    guest["player_id"] = player_id;
    guest["answers"].countDown(minute + Rules::random(4 * minute));
}

void Guilds::contribute(World& world, int points)
{
    const Record guild = own(world);
    if (!guild) return;
    guild["contribution"] += points;
    world.the("player_guild")["contribution"] += points;
}

void Guilds::beginDay(World& world)
{
    constexpr int buffs_a_day = 2;

    const Record guild = own(world), row = world.the("player_guild");
    if (guild && row["reward"] > 0) write(world, "reward", guild["name"].text(), dailyReward(guild));
    row["reward"] = 1;
    if (guild) guild["buf_count"] = buffs_a_day;
}

void Guilds::pass(World& world)
{
    constexpr int away = 4 * day;

    const Record guild = own(world);
    if (!guild) return;
    for (const Record& member : world.all("guild_member")) {
        if (member["comes"] > 0) continue;
        if (isAsleep(member))
            member["last_login_at"] = std::min(int(member["last_login_at"]), int(secondsNow()) - away);
        else
            comeBy(guild, member);
    }
    answerInvitations(world, guild);
    recruit(world, guild);
    noticeMerit(world, guild);
    settle(world);
}

/*
 * Keeps the stored guild, its members and the player's own copies of that data consistent while
 * guilds are founded, joined and left. The lookups start from the `guild_member` record, which
 * decides whether the player has a guild; the guild fields in `player` and `player_guild` are only
 * copies. Founding and joining both run through `welcome()`, which adds the member and then calls
 * `settle()` to recount the guild and refresh these copies. Leaving goes the other way: it removes
 * the member, then updates or deletes the guild, and clears the copies with `forget()`.
 */
#include "Guilds.h"

#include <algorithm>
#include <cstdint>
#include <utility>

#include "Calendar.h"
#include "Editions.h"
#include "Rivals.h"
#include "Rules.h"
#include "Tables.h"

namespace {

Records membersOf(const World& world, const Record& guild)
{
    Records members = world.all("guild_member");
    std::erase_if(members, [&](const Record& member) { return !member["guild_id"].is(guild["id"]); });
    return members;
}

/// Updates the guild's master and the number of its members. If the guild has no master, the player with the highest
/// grade becomes master, or a simulated player if no other player is left. Among members of the same grade, the highest
/// contribution decides.
void muster(const World& world, const Record& guild)
{
    // The guild needs at least one member here, because an empty list has no largest element to
    // dereference below.
    const Records all = membersOf(world, guild);
    Record master = findIn(all, "grade", int(Guilds::Master));
    if (!master) {
        Records heirs = all;
        // Simulated members are dropped only if a player remains, so this step can't empty the
        // list.
        if (std::ranges::any_of(all, Guilds::isPlayer))
            std::erase_if(heirs, [](const Record& member) { return !Guilds::isPlayer(member); });
        // Pairs compare the grade first: a vice master with (2, 10) wins against a member with (1,
        // 500).
        master = *std::ranges::max_element(
            heirs, {}, [](const Record& heir) { return std::pair(int(heir["grade"]), int(heir["contribution"])); });
        master["grade"] = int(Guilds::Master);
    }
    guild["master_name"] = master["player_name"];
    guild["cur_member"] = int(all.size());
}

void welcome(World& world, const Record& guild, int grade)
{
    constexpr int gift_points = 10;

    const Record player = world.the("player"), row = world.the("player_guild");
    // The member record must exist before `settle()`, which finds the guild through it. `enter()`
    // sets the grade to `Member`, so the requested grade is written afterwards.
    Guilds::enter(world, guild, player["id"], player["name"].text(), player["level"])["grade"] = grade;
    row["was_raised"] = 0;
    // Only the player's first guild brings the daily reward and gift points immediately. Otherwise, players could get
    // them again by changing guilds.
    if (row["gift_point_max"] == 0) {
        row["reward"] = 1;
        // The maximum also serves as the mark of a first guild: `forget()` doesn't reset it.
        row["gift_point"] = row["gift_point_max"] = gift_points;
    }
    Guilds::settle(world);
}

} // namespace

Record Guilds::own(const World& world)
{
    // Relies on a player having at most one membership, as nothing here chooses between several.
    const Record row = world.find("guild_member", "player_id", world.the("player")["id"]);
    return row ? world.find("guild", "id", row["guild_id"]) : Record();
}

int Guilds::withBuff(const World& world, const char* what, int amount)
{
    const Record guild = own(world);
    if (!guild || guild["buf_remain"] <= 0) return amount;
    // The table value is a fraction, and the bonus is rounded down: 250 with 0.15 gives 250 + 37 =
    // 287.
    return amount + int(amount * Tables::find("ClanBufModelList", "id", guild["buf_type"])[what].real());
}

/// Returns the fan clan that the player has chosen. Players who are streamers can't choose: they lead the first clan of
/// the list.
Record Guilds::fanClan(const World& world)
{
    const int chosen = world.the("player")["broadcasts"] > 0 ? 0 : int(world.the("platform_account")["clan"]);
    // An account without a choice has 0 here, and gets clan 1 like a streamer.
    return Tables::find("clans", "id", std::max(1, chosen));
}

Record Guilds::clanOfGuild(const World& world)
{
    const Record guild = own(world), clan = guild ? Tables::find("clans", "name", guild["clan_name"].text()) : Record();
    // The fan clan also steps in if the guild's clan name isn't in the table.
    return clan ? clan : fanClan(world);
}

Record Guilds::clanInWars(const World& world)
{
    return world.the("player")["broadcasts"] > 0 ? fanClan(world) : clanOfGuild(world);
}

Record Guilds::member(const World& world, int player_id)
{
    const Record guild = own(world);
    // The guild's id is part of the search, so a player from another guild yields an empty record.
    return guild ? world.find("guild_member", "player_id", player_id, "guild_id", guild["id"]) : Record();
}

Record Guilds::self(const World& world)
{
    return member(world, world.the("player")["id"]);
}

Records Guilds::members(const World& world)
{
    return membersOf(world, own(world));
}

bool Guilds::isPlayer(const Record& member)
{
    // The search returns a rival even for an id that belongs to none, so only comparing the ids
    // tells players apart.
    return Rivals::find(member["player_id"]).id != member["player_id"];
}

std::vector<std::string> Guilds::simulatedMembers(const World& world)
{
    std::vector<std::string> names;
    for (const Record& member : members(world))
        if (!isPlayer(member)) names.push_back(member["player_name"].text());
    return names;
}

std::vector<std::string> Guilds::simulatedFans(const Record& clan)
{
    constexpr int apart = 10; // each tenth simulated player can be a streamer
    std::vector<std::string> names;
    // Clan 3 gets the names at indices 31 to 39. Index 30 is left out because it can be a
    // streamer.
    for (int i = 1; i < apart; ++i) names.push_back(Rivals::all()[clan["id"] * apart + i].name);
    return names;
}

void Guilds::setLock(World& world, const Record& guild, const std::string& password)
{
    Record lock = world.find("guild_lock", "guild_id", guild["id"]);
    if (!lock) lock = world.add("guild_lock");
    // An empty password keeps the lock record, with an empty text, and makes the guild public.
    lock["guild_id"] = guild["id"];
    lock["passwd"] = password;
    guild["is_public"] = password.empty();
}

void Guilds::found(World& world, const std::string& name, const std::string& intro, const std::string& password)
{
    constexpr int before_first = 1000; // simulated guilds have lower ids

    const Record guild = world.add("guild"), founding = world.the("founding");
    founding["count"] += 1; // also includes deleted guilds, so that no id is used twice
    // The counter has already been raised, so the first guild gets the id 1001.
    guild["id"] = before_first + founding["count"];
    guild["name"] = name;
    guild["intro"] = intro;
    guild["notice"] = "";
    guild["clan_name"] = fanClan(world)["name"];
    Calendar::stamp(guild["create_at"]);
    guild["contribution"] = 0;
    // The id must be set by now: the lock refers to it, and `welcome()` links the founder to the
    // guild by it.
    setLock(world, guild, password);
    awaitNewcomers(guild);
    welcome(world, guild, Master);
}

std::string Guilds::join(World& world, int guild_id)
{
    Record guild = world.find("guild", "id", guild_id);
    // A simulated guild is saved before its size is checked, so it stays saved even if it turns
    // out to be full.
    if (!guild) guild = keep(world, guild_id);
    if (!guild) return "not_exist_guild";
    if (guild["cur_member"] >= guild["max_member"]) return "max_guild_member";
    welcome(world, guild, Member);
    return "";
}

void Guilds::leave(World& world)
{
    // Must be read before `expel()`, because without the membership `own()` no longer finds the
    // guild.
    const Record guild = own(world);
    expel(world, self(world));
    if (membersOf(world, guild).empty()) {
        // The lock is found by the guild's id, so it goes before the guild itself. `muster()`
        // isn't called for an empty guild, as it needs a member.
        world.remove(world.find("guild_lock", "guild_id", guild["id"]));
        world.remove(guild);
    } else {
        muster(world, guild);
    }
    forget(world);
}

// Doesn't update the guild's master or number of members; the caller has to do this afterwards, as
// `leave()` does with `muster()`.
void Guilds::expel(World& world, const Record& member)
{
    for (const Record& gift : world.all("guild_gift"))
        if (gift["giver"].is(member["player_id"]) || gift["taker"].is(member["player_id"])) world.remove(gift);
    world.remove(member);
}

void Guilds::forget(World& world)
{
    for (const Record& guest : world.all("guild_guest")) world.remove(guest);
    world.the("player")["guild_id"] = 0;
    world.the("player")["guild_name"] = "";
    // The other copied fields keep their old values until `settle()` overwrites them in the next
    // guild.
    world.the("player_guild")["grade"] = 0;
}

std::string Guilds::dailyReward(const Record& guild, int days)
{
    // This is the grade of the guild, not that of a member, although both fields have the same
    // name.
    return Rules::times(Tables::find("GuildModelList", "grade", guild["grade"])["reward"].text(), days);
}

void Guilds::settle(World& world)
{
    constexpr int minute = 60;

    const Record guild = own(world), player = world.the("player"), row = world.the("player_guild"), mine = self(world);
    // Comes before the copying below, because it can promote the player to master.
    muster(world, guild);
    mine["player_level"] = player["level"];
    // Renewed only after a full minute: a time 59 seconds old stays, one 60 seconds old is
    // replaced.
    if (mine["last_login_at"].real() + minute <= secondsNow()) Calendar::stamp(mine["last_login_at"]);
    for (const char* field : {"player_id", "player_name", "player_level", "grade", "contribution", "join_at"})
        row[field] = mine[field];
    player["guild_id"] = guild["id"];
    player["guild_name"] = guild["name"];
    updateGrade(guild);
}

// Adds a record on each call without looking for an existing one, and leaves the guild's number of
// members to `muster()`.
Record Guilds::enter(World& world, const Record& guild, int id, const std::string& name, int level)
{
    const Record member = world.add("guild_member");
    member["player_id"] = id;
    member["guild_id"] = guild["id"];
    member["player_name"] = name;
    member["player_level"] = level;
    member["grade"] = int(Member);
    member["contribution"] = 0;
    Calendar::stamp(member["join_at"]);
    return member;
}

Record Guilds::gift(World& world, int giver, int taker)
{
    // Direction matters: gifts from 7 to 9 and from 9 to 7 have separate records.
    Record gift = world.find("guild_gift", "giver", giver, "taker", taker);
    if (!gift) gift = world.add("guild_gift");
    gift["giver"] = giver;
    gift["taker"] = taker;
    return gift;
}

void Guilds::write(const World& world, const Record& guild, Reply::Element answer)
{
    Reply::Element element = answer.add("guild");
    element.fill(guild);
    if (Editions::hasConquests(world.the("client")["provider"].text())) return;
    // Set after `fill()` and only in the answer, so the saved guild keeps its own values.
    for (const char* results : {"win", "lose"}) element.set(results, 0);
}

/// Adds the player's guild and its members. The player is the first in the list.
void Guilds::writeOwn(const World& world, Reply::Element answer)
{
    const Record row = world.the("player_guild");
    write(world, own(world), answer);
    answer.add(row);
    answer.set("guild_rank", rank(world));
    Reply::Element list = answer.the("member_list");
    Reply::Element own_row = list.add("player_guild");
    own_row.fill(row);
    // `settle()` doesn't copy this field to `player_guild`, so the current time is sent, in whole
    // seconds.
    own_row.set("last_login_at", std::to_string(std::int64_t(secondsNow())));
    const int id = row["player_id"];
    for (const Record& member : members(world)) {
        const int other = member["player_id"];
        // The player's own entry is already in the list, and would otherwise appear twice.
        if (other == id) continue;
        Reply::Element element = list.add("player_guild");
        element.fill(member);
        // The two fields look in opposite directions. For player 7 and member 9, `recv_state`
        // comes from the gift 9 sent to 7, and `gift_remain` from the one 7 sent to 9.
        element.set("recv_state", world.find("guild_gift", "giver", other, "taker", id)["waits"]);
        element.set("gift_remain", world.find("guild_gift", "giver", id, "taker", other)["rests"]);
    }
}

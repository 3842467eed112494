// Finding, founding and leading a guild, and the gifts of its members.

#include <algorithm>

#include "Actions.h"
#include "Guilds.h"
#include "Players.h"
#include "Rivals.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

// Durations are in seconds, so a day has 86,400.
constexpr int minute = 60, day = 24 * 60 * minute;

// Returns the name for a new guild, or refuses the request with the code of the first rule that
// the name breaks. The length is measured with `countLetters` instead of `size`, which would count
// bytes.
std::string nameFor(const Turn& turn)
{
    constexpr int shortest = 2, longest = 12;

    const std::string name = turn.name("name");
    const int letters = StringUtil::countLetters(name);
    turn.need(letters >= shortest && letters <= longest, "invalid_guild_name");
    turn.need(name.find_first_of("<>&|@$\"") == std::string::npos, "invalid_char_in_guild_name");
    turn.need(!Players::soundsOfficial(name), "chk_word_filter");
    turn.need(!Guilds::exists(name), "exist_guild_name");
    return name;
}

/// Returns the guild's new password from the request. If the password is empty, everybody can join.
std::string passwordFor(const Turn& turn)
{
    constexpr std::size_t digits = 4;

    // The password remains a string, so leading zeros count: "0420" fits, but "420" and "42a0"
    // don't.
    const std::string password = turn.text("passwd");
    const bool fits =
        password.size() == digits && std::ranges::all_of(password, [](char c) { return c >= '0' && c <= '9'; });
    turn.need(password.empty() || fits, "invalid_passwd_type");
    return password;
}

// Returns a text of the guild, such as its intro or notice. The limit applies to the parameter as
// `sent` returns it, while the result comes from `text`. Callers pass the refusal, so that the
// client learns which text is too long.
std::string written(const Turn& turn, const char* parameter, const char* refusal)
{
    constexpr int longest = 120;

    turn.need(StringUtil::countLetters(turn.sent(parameter)) <= longest, refusal);
    return turn.text(parameter);
}

// Returns the player's guild, and refuses the request if there is none. Some actions call this
// just for the check.
Record ownGuild(const Turn& turn)
{
    const Record guild = Guilds::own(turn.world);
    turn.need(bool(guild), "no_longer_member");
    return guild;
}

/// Returns the member that the request names. Refuses the action if players name themselves.
Record memberOf(const Turn& turn, const char* parameter)
{
    ownGuild(turn);
    const int id = turn.number(parameter);
    turn.need(id != turn.the("player")["id"], "no_gift_self");
    const Record member = Guilds::member(turn.world, id);
    turn.need(bool(member), "not_guild_member");
    return member;
}

// Answers with the current state of the guild. Actions call this after their changes, so that the
// answer contains them.
void answerGuild(Turn& turn)
{
    Guilds::settle(turn.world);
    Guilds::writeOwn(turn.world, turn.answer());
}

void needsNone(const Turn& turn)
{
    turn.need(!Guilds::own(turn.world), "already_in_guild");
}

void found(Turn& turn)
{
    needsNone(turn);
    // The name, intro and password are all checked before the gold is taken, so a refusal for one
    // of them costs nothing.
    const std::string name = nameFor(turn), intro = written(turn, "intro", "invalid_guild_intro");
    const std::string password = passwordFor(turn);
    const int price = Tables::value("ValueGuildMake");
    // Checked here in addition to `pay`, because the client expects a special refusal for founding
    // a guild.
    turn.need(turn.the("player")["gold"] >= price, "not_enough_gold_make_guild");
    turn.refuseHigherPrice(price);
    turn.pay("gold", price);
    Guilds::found(turn.world, name, intro, password);
    answerGuild(turn);
}

/// Returns an action that guild officers can apply to members of lower rank, such as an expulsion.
Actions::Action onMember(void (*act)(Turn& turn, const Record& member))
{
    return [act](Turn& turn) {
        const Record member = memberOf(turn, "target_id");
        // The player must rank above the member and also above `Member`. So a `Vice` can act on
        // ordinary members but not on another `Vice`, and an ordinary member can't act on anybody.
        // `player_guild` holds the player's own grade.
        turn.need(turn.the("player_guild")["grade"] > std::max(int(Guilds::Member), int(member["grade"])), "no_priv");
        act(turn, member);
        answerGuild(turn);
    };
}

const Actions guild{
    {"guild/GuildList", Actions::Question,
     [](Turn& turn) { Guilds::writeAll(turn.world, turn.name("search_name"), turn.answer()); }},
    {"guild/OstrelGuildList", Actions::Question,
     [](Turn& turn) {
         constexpr int by_broadcaster = 2;
         // Both searches use the same list. Type 2 compares the text with `clan_name` instead of
         // the guild's name.
         Guilds::writeAll(turn.world, turn.name("search_name"), turn.answer(),
                          turn.number("type") == by_broadcaster ? "clan_name" : "name");
     }},
    {"guild/RankList", Actions::Question, [](Turn& turn) { Guilds::writeRanking(turn.answer()); }},
    {"guild/GuildInfo", Actions::Question, [](Turn& turn) { turn.answer(turn.the("player_guild")); }},
    {"guild/GuildMain", Actions::Question,
     [](Turn& turn) {
         ownGuild(turn);
         answerGuild(turn);
     }},
    {"guild/doJoin",
     [](Turn& turn) {
         needsNone(turn);
         const int id = turn.number("guild_id");
         if (const std::string lock = Guilds::lockOf(id); !lock.empty()) {
             // A missing password gets a different refusal than a wrong one, so the client can
             // tell whether to ask for it. Guilds with an empty lock skip both checks.
             turn.need(!turn.text("passwd").empty(), "input_passwd_join_guild");
             turn.need(turn.text("passwd") == lock, "invalid_passwd_join_guild");
         }
         // `join` returns an empty string on success. Otherwise, its result is the refusal for the
         // client.
         const std::string obstacle = Guilds::join(turn.world, id);
         turn.need(obstacle.empty(), obstacle);
         answerGuild(turn);
     }},
    {"guild/doMakeGuild", found},
    {"guild/doMakeClanGuild", found},
    {"guild/doExit",
     [](Turn& turn) {
         ownGuild(turn);
         // A master has to hand over the guild with `doAuth` first, or end it with `doBreak`,
         // which requires that nobody else is left.
         turn.need(turn.the("player_guild")["grade"] != Guilds::Master, "master_not_exit");
         Guilds::leave(turn.world);
     }},
    {"guild/doBreak",
     [](Turn& turn) {
         turn.need(ownGuild(turn)["cur_member"] == 1, "no_guild_break_not_alone");
         Guilds::leave(turn.world);
     }},
    {"guild/doModGuild",
     [](Turn& turn) {
         const Record guild = ownGuild(turn);
         turn.need(turn.the("player_guild")["grade"] >= Guilds::Vice, "no_priv");
         const std::string password = passwordFor(turn);
         // Applies only when a locked guild becomes open and has a newcomer on record. `is_public`
         // must be read before `setLock` receives the new password.
         if (password.empty() && guild["is_public"] == 0 && !guild["newcomer"].text().empty())
             Guilds::awaitNewcomers(guild);
         Guilds::setLock(turn.world, guild, password);
         guild["intro"] = written(turn, "intro", "invalid_guild_intro");
         guild["notice"] = written(turn, "notice", "notice_over_length");
         turn.answer(turn.the("player_guild"));
     }},
    {"guild/doSendInviteMsg",
     [](Turn& turn) {
         const Record guild = ownGuild(turn);
         turn.need(turn.the("player_guild")["grade"] >= Guilds::Vice, "no_priv");
         turn.need(guild["cur_member"] < guild["max_member"], "max_guild_member");
         const std::string name = turn.name("user_name");
         // The player's own name is tested first, and leads to the world at hand. For any other
         // name, a real player takes precedence over a rival with the same name.
         World* player = Players::isCalled(turn.world, name) ? &turn.world : Players::find(turn.world, name);
         const Rival* rival = Rivals::named(name);
         turn.need(player || rival, "no_user_exist");
         // `rival` can be dereferenced here, because the check above refuses names that belong to
         // neither a player nor a rival.
         const int id = player ? int(player->the("player")["id"]) : rival->id;
         turn.need(!Guilds::member(turn.world, id), "already_guild_member");
         if (player)
             Guilds::invite(turn.world, *player);
         else
             Guilds::invite(turn.world, *rival);
         turn.answer(turn.the("player_guild"));
         turn.answer("user_name", name);
     }},
    {"guild/doSendGift",
     [](Turn& turn) {
         constexpr int merit = 5, pause = 50 * minute, soon = 10 * minute;

         const Record member = memberOf(turn, "target"), row = turn.the("player_guild"), player = turn.the("player");
         // The record belongs to one direction: first the giver, then the receiver. `doGetRecv`
         // swaps the two ids to find the gift that the other member has sent.
         const Record gift = Guilds::gift(turn.world, player["id"], member["player_id"]);
         turn.need(gift["rests"].isOver(), "gift_in_delay");
         turn.need(row["gift_point"] > 0, "not_enough_gift_point");
         row["gift_point"] -= 1;
         gift["waits"] = 1;
         gift["rests"].countDown(pause);
         if (!Guilds::isPlayer(member))
             member["comes"].countDown(std::min(soon, std::max(minute, int(member["comes"]))));
         // The giver gains an action point, too. Points that already exceed the maximum are left
         // as they are.
         if (player["ap"] < player["ap_max"]) player["ap"] += 1;
         Guilds::contribute(turn.world, merit);
         answerGuild(turn);
     }},
    {"guild/doGetRecv",
     [](Turn& turn) {
         constexpr int points = 10;

         const Record member = memberOf(turn, "target"), purse = turn.the("player_mirrin");
         const Record gift = Guilds::gift(turn.world, member["player_id"], turn.the("player")["id"]);
         turn.need(gift["waits"] > 0, "already_gift");
         // Refuses while the purse is full, so that the gift keeps waiting instead of being lost.
         // A nearly full purse takes the gift, but only up to the maximum: 95 of 100 points become
         // 100, not 105.
         turn.need(purse["friend_point"] < purse["friend_point_max"], "no_gift_max_friend_point");
         gift["waits"] = 0;
         purse["friend_point"] = std::min(int(purse["friend_point_max"]), purse["friend_point"] + points);
         turn.answer(purse);
         answerGuild(turn);
     }},
    {"guild/getReward",
     [](Turn& turn) {
         const Record guild = ownGuild(turn), row = turn.the("player_guild");
         // `reward` is above 0 while the daily reward is available. It is cleared before the
         // answer, which includes this record.
         turn.need(row["reward"] > 0, "already_get_reward");
         row["reward"] = 0;
         turn.give(Guilds::dailyReward(guild));
         turn.count("GuildDailyRewardCount");
         turn.answer(row);
     }},
    {"guild/doUpgrade", onMember([](Turn& turn, const Record& member) {
         // `onMember` would let a master pass with a `Vice` as the target, who can't be promoted
         // any further here.
         turn.need(member["grade"] == Guilds::Member, "no_priv");
         member["grade"] = int(Guilds::Vice);
     })},
    {"guild/doDegrade", onMember([](Turn&, const Record& member) { member["grade"] = int(Guilds::Member); })},
    {"guild/doExile", onMember([](Turn& turn, const Record& member) {
         // Looks up the player before the expulsion, while the member's record is still there to
         // read. Simulated members have no world to update, so the pointer is null for them.
         World* player = Guilds::isPlayer(member) ? Players::find(turn.world, member["player_name"].text()) : nullptr;
         Guilds::expel(turn.world, member);
         // Sends the letter about the expulsion now. Otherwise, a new invitation could arrive before it.
         if (player) Guilds::update(*player);
     })},
    {"guild/doAuth", onMember([](Turn& turn, const Record& member) {
         const Record mine = Guilds::self(turn.world);
         // `onMember` alone would also let a `Vice` through when the target is an ordinary member.
         turn.need(mine["grade"] == Guilds::Master, "no_priv");
         // Both grades change together, so the guild keeps exactly one master. The old one becomes
         // `Vice`.
         member["grade"] = int(Guilds::Master);
         mine["grade"] = int(Guilds::Vice);
     })},
    {"guild/doAuthSe",
     [](Turn& turn) {
         constexpr int absence = 3 * day;

         // Lets a `Vice` take over from a master who hasn't logged in for three days, or 259,200
         // seconds. This doesn't go through `onMember`, because there the player must outrank the
         // target.
         const Record master = memberOf(turn, "target_id"), mine = Guilds::self(turn.world);
         const bool is_absent = master["last_login_at"].real() + absence <= secondsNow();
         turn.need(master["grade"] == Guilds::Master && mine["grade"] == Guilds::Vice && is_absent, "no_priv");
         // Unlike in `doAuth`, the former master drops to an ordinary member.
         master["grade"] = int(Guilds::Member);
         mine["grade"] = int(Guilds::Master);
         answerGuild(turn);
     }},
};

} // namespace

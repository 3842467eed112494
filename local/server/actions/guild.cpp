// Finding, founding and leading a guild, and the gifts of its members.

#include <algorithm>

#include "Actions.h"
#include "Guilds.h"
#include "Language.h"
#include "Rivals.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

constexpr int minute = 60, day = 24 * 60 * minute;

std::string nameFor(const Turn& turn)
{
    constexpr int shortest = 2, longest = 12;

    const std::string name = turn.text("name");
    const int letters = StringUtil::letters(name);
    turn.need(letters >= shortest && letters <= longest && name.front() != ' ' && name.back() != ' ',
              "invalid_guild_name");
    const bool has_controls = std::ranges::any_of(name, [](unsigned char c) { return c < ' '; });
    turn.need(!has_controls && name.find_first_of("<>&|@$\"") == std::string::npos, "invalid_char_in_guild_name");
    turn.need(!Guilds::exists(name), "exist_guild_name");
    return name;
}

/// Whether a guild with this password is open to everybody. The password itself isn't kept: who comes has been invited.
bool isOpenWith(const std::string& password)
{
    constexpr std::size_t digits = 4;

    const bool fits =
        password.size() == digits && std::ranges::all_of(password, [](char c) { return c >= '0' && c <= '9'; });
    Turn::need(password.empty() || fits, "invalid_passwd_type");
    return password.empty();
}

std::string written(const Turn& turn, const char* parameter, const char* refusal)
{
    constexpr int longest = 120;

    turn.need(StringUtil::letters(turn.text(parameter)) <= longest, refusal);
    return asWritten(turn.text(parameter));
}

Record ownGuild(const Turn& turn)
{
    const Record guild = Guilds::own(turn.world);
    turn.need(bool(guild), "not_exist_guild");
    return guild;
}

/// The member whom the request names.
Record memberOf(const Turn& turn, const char* parameter)
{
    ownGuild(turn);
    const int id = turn.number(parameter);
    turn.need(id != turn.the("player")["id"], "no_gift_self");
    const Record member = Guilds::member(turn.world, id);
    turn.need(bool(member), "not_guild_member");
    return member;
}

void tell(Turn& turn)
{
    Guilds::settle(turn.world);
    Guilds::tellOwn(turn.world, turn.answer());
}

void needsNone(const Turn& turn)
{
    turn.need(!Guilds::own(turn.world), "already_in_guild");
}

void found(Turn& turn)
{
    needsNone(turn);
    const std::string name = nameFor(turn), intro = written(turn, "intro", "invalid_guild_intro");
    const bool is_open = isOpenWith(turn.text("passwd"));
    const int price = Tables::value("ValueGuildMake");
    turn.need(turn.the("player")["gold"] >= price, "not_enough_gold_make_guild");
    turn.agree(price);
    turn.pay("gold", price);
    Guilds::found(turn.world, name, intro, is_open);
    tell(turn);
}

/// An action of an officer on somebody below him.
Actions::Action onMember(void (*act)(Turn& turn, const Record& member))
{
    return [act](Turn& turn) {
        const Record member = memberOf(turn, "target_id");
        turn.need(turn.the("player_guild")["grade"] > std::max(int(Guilds::Member), int(member["grade"])), "no_priv");
        act(turn, member);
        tell(turn);
    };
}

const Actions guild{
    {"guild/GuildList", [](Turn& turn) { Guilds::tellAll(turn.text("search_name"), turn.answer()); }},
    {"guild/OstrelGuildList",
     [](Turn& turn) {
         constexpr int by_broadcaster = 2;
         Guilds::tellAll(turn.text("search_name"), turn.answer(),
                         turn.number("type") == by_broadcaster ? "clan_name" : "name");
     }},
    {"guild/RankList", [](Turn& turn) { Guilds::tellRanking(turn.world, turn.answer()); }},
    {"guild/GuildInfo", [](Turn& turn) { turn.answer(turn.the("player_guild")); }},
    {"guild/GuildMain",
     [](Turn& turn) {
         ownGuild(turn);
         tell(turn);
     }},
    {"guild/doJoin",
     [](Turn& turn) {
         needsNone(turn);
         const int id = turn.number("guild_id");
         if (const std::string lock = Guilds::lockOf(id); !lock.empty()) {
             turn.need(!turn.text("passwd").empty(), "input_passwd_join_guild");
             turn.need(turn.text("passwd") == lock, "invalid_passwd_join_guild");
         }
         turn.need(Guilds::join(turn.world, id), "max_guild_member");
         tell(turn);
     }},
    {"guild/doMakeGuild", found},
    {"guild/doMakeClanGuild", found},
    {"guild/doExit",
     [](Turn& turn) {
         ownGuild(turn);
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
         const bool is_open = isOpenWith(turn.text("passwd"));
         if (is_open && guild["is_public"] == 0 && !guild["newcomer"].text().empty()) Guilds::awaitNewcomers(guild);
         guild["is_public"] = is_open;
         guild["intro"] = written(turn, "intro", "invalid_guild_intro");
         guild["notice"] = written(turn, "notice", "notice_over_length");
         turn.answer(turn.the("player_guild"));
     }},
    {"guild/doSendInviteMsg",
     [](Turn& turn) {
         const Record guild = ownGuild(turn);
         turn.need(turn.the("player_guild")["grade"] >= Guilds::Vice, "no_priv");
         turn.need(guild["cur_member"] < guild["max_member"], "max_guild_member");
         const Rival* guest = Rivals::named(turn.text("user_name"));
         turn.need(guest, "no_user_exist");
         turn.need(!Guilds::member(turn.world, guest->id), "already_guild_member");
         if (!turn.world.find("guild_guest", "player_id", guest->id)) Guilds::invite(turn.world, guest->id);
         turn.answer(turn.the("player_guild"));
         turn.answer("user_name", guest->name);
     }},
    {"guild/doSendGift",
     [](Turn& turn) {
         constexpr int merit = 5, pause = 50 * minute, soon = 10 * minute;

         const Record member = memberOf(turn, "target"), row = turn.the("player_guild"), player = turn.the("player");
         turn.need(member["gift_remain"] == 0, "gift_in_delay");
         turn.need(row["gift_point"] > 0, "not_enough_gift_point");
         row["gift_point"] -= 1;
         member["gift_remain"].countDown(pause);
         member["owes"] = 1;
         member["comes"].countDown(std::min(soon, std::max(minute, int(member["comes"]))));
         if (player["ap"] < player["ap_max"]) player["ap"] += 1;
         Guilds::contribute(turn.world, merit);
         tell(turn);
     }},
    {"guild/doGetRecv",
     [](Turn& turn) {
         constexpr int points = 10;

         const Record member = memberOf(turn, "target"), purse = turn.the("player_mirrin");
         turn.need(member["recv_state"] > 0, "already_gift");
         turn.need(purse["friend_point"] < purse["friend_point_max"], "no_gift_max_friend_point");
         member["recv_state"] = 0;
         purse["friend_point"] = std::min(int(purse["friend_point_max"]), purse["friend_point"] + points);
         turn.answer(purse);
         tell(turn);
     }},
    {"guild/getReward",
     [](Turn& turn) {
         const Record guild = ownGuild(turn), row = turn.the("player_guild");
         turn.need(row["reward"] > 0, "already_get_reward");
         row["reward"] = 0;
         turn.give(Guilds::dailyReward(guild));
         turn.count("GuildDailyRewardCount");
         turn.answer(row);
     }},
    {"guild/doUpgrade", onMember([](Turn& turn, const Record& member) {
         turn.need(member["grade"] == Guilds::Member, "no_priv");
         member["grade"] = int(Guilds::Vice);
     })},
    {"guild/doDegrade", onMember([](Turn&, const Record& member) { member["grade"] = int(Guilds::Member); })},
    {"guild/doExile", onMember([](Turn& turn, const Record& member) { turn.world.remove(member); })},
    {"guild/doAuth", onMember([](Turn& turn, const Record& member) {
         const Record row = turn.the("player_guild");
         turn.need(row["grade"] == Guilds::Master, "no_priv");
         member["grade"] = int(Guilds::Master);
         row["grade"] = int(Guilds::Vice);
     })},
    {"guild/doAuthSe",
     [](Turn& turn) {
         constexpr int absence = 3 * day;

         const Record master = memberOf(turn, "target_id"), row = turn.the("player_guild");
         const bool is_absent = master["last_login_at"] + absence <= int(secondsNow());
         turn.need(master["grade"] == Guilds::Master && row["grade"] == Guilds::Vice && is_absent, "no_priv");
         master["grade"] = int(Guilds::Member);
         row["grade"] = int(Guilds::Master);
         tell(turn);
     }},
};

} // namespace

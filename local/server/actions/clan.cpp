// The fan clans of streamers on the streaming platform. Players belong to the first clan until they choose another one
// on the platform. Their guild can belong to a different clan. `player.broadcasts` makes the player the streamer of the
// first clan.

#include <algorithm>

#include "Actions.h"
#include "Calendar.h"
#include "Conquests.h"
#include "Guilds.h"
#include "Rivals.h"
#include "Tables.h"

namespace {

// Keeps the clan records up to date and lets the player act on them: check in, change the notice,
// move the guild to another clan, and write or delete posts. Nearly everything passes through
// `clanOf()`, which refreshes the record whenever it is read, so even a plain question can change
// the game. The player's own clan and the clan of the guild may differ: notice and attendance
// belong to the first, the board to the second.
constexpr int day = 24 * 3600;

/// Returns the record of a streamer's fan clan. Its field `attendance` tells whether the streamer has checked in today.
/// Simulated streamers check in every day.
Record clanOf(const Turn& turn, const Record& row)
{
    // On first use, the row of the table is copied into the game. Later changes are made to this
    // copy, so the notice and the streamer persist.
    Record clan = turn.world.find("clan", "id", row["id"]);
    if (!clan) clan = turn.world.add(row);
    const int usual = row["plays"] > 0 ? Rivals::all()[row["plays"]].id : 0;
    if (clan["master_id"] == 0) clan["master_id"] = usual;
    if (clan["id"] == 1 && turn.the("player")["broadcasts"] > 0) {
        // This runs only at the takeover, while the simulated streamer is still the master.
        // Afterwards `master_id` is the player's, and a notice that the player has written
        // survives later calls.
        if (clan["master_id"] == usual) clan["notice"] = ""; // the simulated streamer's, not the player's
        clan["master_id"] = turn.the("player")["id"];
        Calendar::stamp(clan["last_login"]);
    } else if (clan["master_id"] == usual) {
        // Only a clan that still has its simulated streamer checks in by itself, with a login 6
        // hours ago. If a player has become the streamer, calls for players who don't broadcast
        // leave attendance and login alone.
        clan["attended"] = Calendar::today();
        Calendar::stamp(clan["last_login"], secondsNow() - day / 4);
    }
    // Derived anew at each call, so yesterday's check-in turns into 0 without a reset at midnight.
    clan["attendance"] = clan["attended"] == Calendar::today();
    clan["image"] = row["address"];
    const auto ranking = Conquests::clans();
    // The clan must occur in the standings, because its points are read from the entry found. The
    // first entry has distance 0 and thus rank 1.
    const auto standing = std::ranges::find(ranking, int(row["id"]), &Conquests::Standing::id);
    clan["rank"] = 1 + int(standing - ranking.begin());
    clan["ladder"] = standing->points;
    return clan;
}

Record ownClan(const Turn& turn)
{
    return clanOf(turn, Guilds::fanClan(turn.world));
}

Record clanOfGuild(const Turn& turn)
{
    return clanOf(turn, Guilds::clanOfGuild(turn.world));
}

void answerClans(Turn& turn)
{
    turn.answer().the("clan_player").the("clan").fill(ownClan(turn));
    turn.answer().the("clan_guild").the("clan").fill(clanOfGuild(turn));
    turn.answer(Guilds::own(turn.world));
}

void needsBroadcaster(const Turn& turn)
{
    // `ownClan()` first makes a broadcasting player the master of the first clan, so the
    // comparison already sees the new streamer.
    turn.need(ownClan(turn)["master_id"].is(turn.the("player")["id"]), "only_clan_bj");
}

/// Returns the posts of the guild's clan. A new board starts with the posts of world/clans.xml, written by
/// simulated players.
Records boardOf(const Turn& turn)
{
    const Record clan = clanOfGuild(turn);
    if (clan["has_board"] == 0) {
        // The flag is kept in the clan, and not derived from the posts: a board whose posts have
        // all been deleted stays empty.
        clan["has_board"] = 1;
        for (const Record& row : Tables::rows("clans")) {
            if (row.node().name() != std::string("post")) continue;
            // Rows count from 1 and the list of fans from 0, so post 1 is written by the first
            // fan. The names of these fans must exist among the rivals.
            const Rival& author = *Rivals::named(Guilds::simulatedFans(clan)[row["id"] - 1]);
            const Record post = turn.world.add("clan_board");
            // The new record is already counted here, so the first post of an empty game gets 1.
            // The size includes the posts of other clans.
            post["id"] = int(turn.world.all("clan_board").size());
            post["clan_id"] = clan["id"];
            post["player_id"] = author.id;
            post["player_name"] = author.name;
            post["player_level"] = author.level;
            post["detail"] = row["text"];
            // Spreads the posts over the past days: post 1 is three days old, post 3 one day.
            Calendar::stamp(post["write_at"], secondsNow() - (4 - row["id"]) * day);
        }
    }
    Records board;
    for (const Record& post : turn.world.all("clan_board"))
        if (post["clan_id"].is(clan["id"])) board.push_back(post);
    return board;
}

void answerBoard(Turn& turn)
{
    turn.answer("clan_board_list", boardOf(turn));
}

std::string written(const Turn& turn, const char* parameter, const char* refusal)
{
    constexpr std::size_t longest = 400;

    // An empty text gets this refusal for a notice too. `refusal` is only for texts that are too
    // long.
    turn.need(!turn.sent(parameter).empty(), "clan_board_no_msg");
    turn.need(turn.sent(parameter).size() <= longest, refusal);
    return turn.text(parameter);
}

const Actions clan{
    {"ostrel/ClanData", Actions::Question, answerClans},
    {"ostrel/doUpdateData", answerClans},
    {"ostrel/chkAndChangeGuild",
     [](Turn& turn) {
         const Record guild = Guilds::own(turn.world);
         // Only the guild's master moves the guild. Other players just get the current clans as
         // the answer.
         if (guild && turn.the("player_guild")["grade"] == Guilds::Master) guild["clan_name"] = ownClan(turn)["name"];
         answerClans(turn);
     }},
    {"ostrel/doAttendance",
     [](Turn& turn) {
         needsBroadcaster(turn);
         const Record clan = ownClan(turn);
         turn.need(clan["attendance"] == 0, "already_attendance_clan");
         // Only the date is stored here. `answerClans()` reads the clan again, and `clanOf()` then
         // sets `attendance` to 1.
         clan["attended"] = Calendar::today();
         answerClans(turn);
     }},
    {"ostrel/changeNotice",
     [](Turn& turn) {
         needsBroadcaster(turn);
         // The check above has already taken over the clan and emptied the simulated notice, so
         // the text stored here isn't erased by the refresh in `answerClans()`.
         ownClan(turn)["notice"] = written(turn, "notice", "notice_over_length");
         answerClans(turn);
     }},
    {"ostrel/RankList", Actions::Question,
     [](Turn& turn) {
         Reply::Element list = turn.answer().the("rank_list");
         int rank = 0;
         for (const Conquests::Standing& standing : Conquests::clans()) {
             const Record clan = Tables::find("clans", "id", standing.id);
             Reply::Element row = list.add("battle_player");
             row.set("rank", ++rank);
             row.set("name", standing.name);
             // The list reuses the fields of a ranking of players: `level` carries the number of
             // members, and `guild_name` below the address of the clan.
             row.set("level", clan["member_count"]);
             row.set("ladder", standing.points);
             row.set("guild_name", clan["address"].text());
         }
     }},
    {"ostrel/ClanBoardList", Actions::Question, answerBoard},
    {"ostrel/doWriteBoard",
     [](Turn& turn) {
         const Record player = turn.the("player");
         int last = 0;
         // `boardOf()` also fills a new board, so the new post is numbered after the initial ones.
         // Ids 1, 2 and 5 give 6. They need to be unique only within one board, since deletion
         // searches just there.
         for (const Record& post : boardOf(turn)) last = std::max(last, int(post["id"]));
         // The text is checked before the record is added, so a refused text leaves no blank post
         // behind.
         const std::string text = written(turn, "msg", "notice_over_length");
         const Record post = turn.world.add("clan_board");
         post["id"] = last + 1;
         post["clan_id"] = clanOfGuild(turn)["id"];
         post["player_id"] = player["id"];
         post["player_name"] = player["name"];
         post["player_level"] = player["level"];
         post["detail"] = text;
         Calendar::stamp(post["write_at"]);
         answerBoard(turn);
     }},
    {"ostrel/doDelBoard",
     [](Turn& turn) {
         const Records board = boardOf(turn);
         const Record post = findIn(board, "id", turn.number("msg_id"));
         const int player = turn.the("player")["id"];
         turn.need(bool(post), "invalid_access");
         // Three people may delete a post: its author, the master of the guild, and the streamer
         // of the guild's clan.
         turn.need(post["player_id"] == player || turn.the("player_guild")["grade"] == Guilds::Master ||
                       clanOfGuild(turn)["master_id"] == player,
                   "no_priv");
         turn.world.remove(post);
         answerBoard(turn);
     }},
};

} // namespace

#pragma once

#include <string>

#include "lib/Bean.h"

/// The fan clan of a streamer. Players and whole guilds can join it.
struct Clan : Bean<Clan> {
    int id = 0;
    std::string clan_uid, name;
    std::string image; ///< URL of the clan's picture
    std::string master_uid;
    int attendance = 0;
    double last_login = 0;
    int rank = 0;
    double ladder = 0;
    int member_count = 0, is_master = 0, master_id = 0;
    std::string notice;

    static constexpr auto nodes = fields<&Clan::id, &Clan::clan_uid, &Clan::name, &Clan::image, &Clan::master_uid,
                                         &Clan::attendance, &Clan::last_login, &Clan::rank, &Clan::ladder,
                                         &Clan::member_count, &Clan::is_master, &Clan::master_id, &Clan::notice>();
};

/// A post on the clan board.
struct ClanBoard : Bean<ClanBoard> {
    int id = 0, player_id = 0;
    std::string player_name;
    int player_level = 0;
    std::string detail;
    double write_at = 0;

    static constexpr auto nodes = fields<&ClanBoard::id, &ClanBoard::player_id, &ClanBoard::player_name,
                                         &ClanBoard::player_level, &ClanBoard::detail, &ClanBoard::write_at>();
};

/// A clan buff, and how much it raises each stat, as a fraction.
struct BufModel : Bean<BufModel> {
    int id = 0;
    double atk = 0, hp = 0, exp = 0, gold = 0;
    std::string desc;

    static constexpr auto nodes =
        fields<&BufModel::id, &BufModel::atk, &BufModel::hp, &BufModel::exp, &BufModel::gold, &BufModel::desc>();
};

/// The player's state in the clan war.
struct ClanWarEntry : Bean<ClanWarEntry> {
    enum State { Open = 1 }; ///< value of `player_state` if the player can enter the war
    int player_state = 0;
    std::string clan1, clan2, clan3; ///< the clans in the player's war; empty if the player has no war

    static constexpr auto nodes =
        fields<&ClanWarEntry::player_state, &ClanWarEntry::clan1, &ClanWarEntry::clan2, &ClanWarEntry::clan3>();
};

/// A text that the screens of the clan war show. The server sends all these texts in a table.
struct ClanMsgModel : Bean<ClanMsgModel> {
    std::string key, value;

    static constexpr auto nodes = fields<&ClanMsgModel::key, &ClanMsgModel::value>();
};

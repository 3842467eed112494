#pragma once

#include "game/data/bean/Clan.h"
#include "lib/Updater.h"

/// The fan clans of streamers on the streaming platform Ostrel, their buffs, and the clan war.
class ClanData {
public:
    static constexpr int ATK_BUF_ID = 1, EXP_BUF_ID = 2;

    /// The fan clan that the player has joined, and the fan clan that the player's guild has joined. Null until the
    /// server has sent them.
    static std::shared_ptr<Clan> myClan, guildClan;

    static ClanWarEntry war;

    static void updateClanInfo(const Element& answer);
    static void updateWar(const Element& answer);
    static std::string getTypeStr(int buf_type);

    static void initModel(const Element& answer);
    static std::shared_ptr<const BufModel> getAtkBuf();
    static std::shared_ptr<const BufModel> getExpBuf();

    static void initMsgMap(const Element& answer);
    static std::string getClanMsg(const std::string& key); ///< empty if there is no such text
};

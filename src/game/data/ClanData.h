#pragma once

#include "game/data/bean/Clan.h"
#include "lib/Updater.h"

/// The fan clans of the streaming platform, and what a clan's buff raises.
class ClanData {
public:
    static constexpr int ATK_BUF_ID = 1, EXP_BUF_ID = 2;

    static std::shared_ptr<Clan> myClan, guildClan; ///< the player's, and that of the player's guild; null without one

    static ClanWarEntry war;

    static void updateClanInfo(const Element& answer);
    static void updateWar(const Element& answer);
    static std::string getTypeStr(int buf_type);

    static void initModel(const Element& answer);
    static std::shared_ptr<const BufModel> getAtkBuf();
    static std::shared_ptr<const BufModel> getExpBuf();

    static void initMsgMap(const Element& answer);
    static std::string getClanMsg(const std::string& key); ///< empty when there is none
};

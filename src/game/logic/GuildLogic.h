#pragma once

#include <optional>
#include <string>

#include "lib/Then.h"
#include "lib/Updater.h"

/// The actions on guilds. What others have changed meanwhile is refused; then the player reads why, and sees how it is
/// now.
class GuildLogic {
public:
    static UpdaterOf<bool> has_left; ///< the player is in no guild any more; whether that was his wish

    static void requestList();
    static void requestListByName(const std::string& name);
    enum SearchType { ByGuild = 1, ByBroadcaster };
    static void requestSearch(const std::string& name, SearchType type); ///< where guilds belong to fan clans
    static void requestCurrGuild();                                      ///< the guild with its members
    static void refreshCurrGuild(); ///< the same, while the player does something else
    static void reqGuildInfo();     ///< the player's own row

    static void join(int guild_id, const std::string& password, Then<> joined);
    static void makeGuild(const std::string& name, const std::string& password, const std::string& intro, int price,
                          Then<> founded);
    static void doExit();
    static void doBreak();
    static void modifyGuild(const std::string& password, const std::string& intro, const std::string& notice,
                            Then<> read = {}); ///< that it is done
    static void inviteUser(const std::string& name, Then<> invited);
    static void getReward(); ///< of the day

    static void doSendGift(int player_id);
    static void doGetGift(int player_id);

    static void doUpgrade(int player_id);
    static void doDowngrade(int player_id);
    static void doExile(int player_id);
    static void doAuth(int player_id);   ///< makes him the master instead of the player
    static void doAuthSe(int player_id); ///< takes the place of a master who has been away for long

private:
    static void search(const std::optional<std::string>& name);
};

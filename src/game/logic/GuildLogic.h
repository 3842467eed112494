#pragma once

#include <optional>
#include <string>

#include "lib/Then.h"
#include "lib/Updater.h"

/// The actions on guilds. If the server refuses an action on a member, the client reloads the guild, because the member
/// may have left.
class GuildLogic {
public:
    /// Called when the player is no longer in the guild. The value is `true` if the player has just left the guild, and
    /// `false` for another reason, such as a closed guild.
    static UpdaterOf<bool> has_left;

    static void requestList();
    static void requestListByName(const std::string& name);
    enum SearchType { ByGuild = 1, ByStreamer };
    /// Finds guilds by their name, or by the name of the streamer whom they support.
    static void requestSearch(const std::string& name, SearchType type);
    static void requestCurrGuild(); ///< loads the guild with its members
    static void refreshCurrGuild(); ///< like `requestCurrGuild()`, but in the background
    static void reqGuildInfo();     ///< loads the player's own membership, such as their rank in the guild

    static void join(int guild_id, const std::string& password, Then<> joined);
    static void makeGuild(const std::string& name, const std::string& password, const std::string& intro, int price,
                          Then<> founded);
    static void doExit();
    static void doBreak();
    static void modifyGuild(const std::string& password, const std::string& intro, const std::string& notice,
                            Then<> read = {}); ///< `read` is called after the player has read the confirmation
    static void inviteUser(const std::string& name, Then<> invited);
    static void getReward(); ///< claims the daily reward

    static void doSendGift(int player_id);
    static void doGetGift(int player_id);

    static void doUpgrade(int player_id);
    static void doDowngrade(int player_id);
    static void doExile(int player_id);
    static void doAuth(int player_id);   ///< makes another member the guild's master
    static void doAuthSe(int player_id); ///< makes the player the master if the old master has been away for long

private:
    static void search(const std::optional<std::string>& name);
    static void searchAgain(); ///< repeats the last search
};

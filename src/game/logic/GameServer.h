#pragma once

#include <functional>
#include <string>
#include <vector>

#include "lib/Updater.h"

class Element;

/// The way into the chosen game server: first the device with the game's tables and modules, then the player.
class GameServer {
public:
    using Callback = std::function<void()>;

    static UpdaterOf<int, int> tables_read; ///< so many of the game's tables, of how many
    static Updater refused;                 ///< the player may choose another server
    static Updater login_failed;            ///< that of a platform; he may try again

    static void deviceLogin(Callback callback);   ///< called when all that the game needs is here
    static std::vector<std::string> modelPages(); ///< where the game's tables are
    static void loadModels(Callback callback);    ///< the game's tables alone
    static void readModel(const std::string& page, const Element& answer); ///< one of them, wherever it comes from

    /// Fetches one of them again. When that fails the old one stays, and nobody is told.
    static void renewModel(const std::string& page);
    static void renewValues(); ///< the same for what the operator may set, such as the price of a guild

    static bool checkVersion();  ///< whether this client is new enough
    static void tryUpdateLink(); ///< opens the page where a newer client is

    // One of these, by edition; called back when the player's records are in the stores
    static void userLogin(Callback callback); ///< by the device alone
    static void userLoginWithOstrel(Callback callback);
    static void getInfoWithOstrel(Callback callback); ///< with the platform's stored login
    static void userLoginWithMirrin(Callback callback);

    static void renewGame();               ///< after what has changed it, and doesn't say how
    static void takeStock(Callback taken); ///< the same, in turn with the player's actions

    static bool isIn();                       ///< the player, in his game; else he stands at the title
    static void leadOut();                    ///< to the title, with a word
    static void enterAgain(Callback entered); ///< who isn't let in any more finds himself at the title

    static void registerName(const std::string& name, Callback registered); ///< of a new player
    static void requestSetClan(std::function<void(bool updated)> callback);

    static const std::string& getOstrelId();
    static const std::string& getOstrelName();
    static bool chkOstrelGuest() { return !getOstrelId().empty(); } ///< true for those who are no guests
    static bool chkMirrinGuest();                                   ///< the same
    static bool isGuest(); ///< of a platform, on the phones where guests may not do everything
};

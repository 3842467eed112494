#pragma once

#include <functional>
#include <string>
#include <vector>

#include "lib/Updater.h"

class Belongings;
class Element;

/// The login at the chosen game server, in two steps. `deviceLogin()` also loads the game's tables and modules. Then a
/// function such as `userLogin()` logs in the player and loads what they own.
class GameServer {
public:
    using Callback = std::function<void()>;

    static UpdaterOf<int, int> tables_read; ///< progress: tables that have arrived, and all tables, both plus 1
    static Updater refused;      ///< called when the server refuses the login; the player can choose another server
    static Updater login_failed; ///< called when the login at Mirrin or Ostrel has failed

    static void deviceLogin(Callback callback); ///< `callback` is called after tables and modules are loaded
    /// Returns the names under which the server offers the game's tables, such as "model/TipModelList".
    static std::vector<std::string> modelPages();
    static void loadModels(Callback callback);                             ///< loads only the game's tables
    static void readModel(const std::string& page, const Element& answer); ///< stores one table

    /// Reloads one table in the background. If the request fails, the old table stays in use.
    static void renewModel(const std::string& page);
    static void renewValues(); ///< reloads the server's settings in the background, such as the price of a guild

    static bool checkVersion();  ///< whether this client is new enough
    static void tryUpdateLink(); ///< opens the page with the newest client

    // Log in the player. `callback` is called after the player's records are stored
    static void userLogin(Callback callback);           ///< for guests, and for editions without a platform's login
    static void userLoginWithOstrel(Callback callback); ///< asks the player to log in at the streaming platform
    static void getInfoWithOstrel(Callback callback);   ///< uses the login that the streaming platform has stored
    static void userLoginWithMirrin(Callback callback); ///< uses the login of the messenger app Mirrin

    /// Reloads everything that the player owns, in the background. Some actions need this, because their answers don't
    /// contain all changes.
    static void renewGame();
    /// Reloads everything that the player owns, then calls `reloaded`. Until then, the client queues all actions. If
    /// the reload fails, calls `lost` instead. The queued actions then fail, too, and ask the player to retry.
    static void reloadBeforeActions(
        Callback reloaded, Callback lost = [] {});

    static void returnToTitle(); ///< tells the player that the login has failed, then returns to the title screen
    /// Logs in again without leaving the screen, unless the server refuses. Then calls `entered` with what the player
    /// owned before the login. If an answer is lost, calls `lost`, or asks the player to retry if `lost` is null.
    static void renewSession(std::function<void(const Belongings& owned_before)> entered, Callback lost);

    static void registerName(const std::string& name, Callback registered); ///< sets a new player's name
    static void requestSetClan(std::function<void(bool updated)> callback);

    static const std::string& getOstrelId();
    static const std::string& getOstrelName();

    static bool hasOstrelAccount() { return !getOstrelId().empty(); }
    static bool hasMirrinAccount();

    /// Returns whether the player of an edition for Ostrel or Mirrin has no account there. Possible on iOS only.
    static bool isGuest();
};

#pragma once

#include <functional>
#include <string>
#include <vector>

#include "lib/Updater.h"

class Element;

/// The login at the chosen game server: first the device, with the game's tables and modules, then the player.
class GameServer {
public:
    using Callback = std::function<void()>;

    static UpdaterOf<int, int> tables_read; ///< progress: number of tables that have been read, and of all tables
    static Updater refused;      ///< called when the server refuses the login; the player can choose another server
    static Updater login_failed; ///< called when the login at a platform has failed; the player can try again

    static void deviceLogin(Callback callback);   ///< `callback` is called after tables and modules are loaded
    static std::vector<std::string> modelPages(); ///< the pages of the game's tables
    static void loadModels(Callback callback);    ///< loads only the game's tables
    static void readModel(const std::string& page, const Element& answer); ///< reads one table, from any source

    /// Reloads one table in the background. If the request fails, the old table stays in use.
    static void renewModel(const std::string& page);
    static void renewValues(); ///< reloads the server's settings in the background, such as the price of a guild

    static bool checkVersion();  ///< whether this client is new enough
    static void tryUpdateLink(); ///< opens the page with the newest client

    // The player's login, depending on the edition. `callback` is called after the player's records are stored
    static void userLogin(Callback callback); ///< without a platform
    static void userLoginWithOstrel(Callback callback);
    static void getInfoWithOstrel(Callback callback); ///< with the login that the platform has stored
    static void userLoginWithMirrin(Callback callback);

    static void renewGame(); ///< reloads the player's game, after actions whose answer isn't complete
    static void reloadBeforeActions(Callback reloaded); ///< like `renewGame()`, but before the player's next actions

    static bool isIn();                         ///< whether the player is logged in
    static void returnToTitle();                ///< returns to the title screen, after a message
    static void renewSession(Callback entered); ///< logs in again; only a refusal leads to the title screen

    static void registerName(const std::string& name, Callback registered); ///< sets a new player's name
    static void requestSetClan(std::function<void(bool updated)> callback);

    static const std::string& getOstrelId();
    static const std::string& getOstrelName();

    // Despite their names, these two functions return `true` if the player is *not* a guest
    static bool chkOstrelGuest() { return !getOstrelId().empty(); }
    static bool chkMirrinGuest();

    /// Returns whether the player hasn't logged in at the edition's platform. Only iOS editions have guests.
    static bool isGuest();
};

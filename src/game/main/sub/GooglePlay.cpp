/*
 * Completes the start for this store: sets a default provider, initialises the plugins, then
 * starts the game.
 */
#include "game/main/sub/GooglePlay.h"

#include "game/client/plugin/GoogleAnalytics.h"
#include "game/client/plugin/GoogleNew.h"
#include "game/client/plugin/GooglePlayGames.h"
#include "game/client/plugin/Platforms.h"

GooglePlay::GooglePlay()
{
    // A provider from the settings file takes precedence. It must be set before `start()`, which
    // passes `property` on.
    if (property.provider.empty()) property.provider = "googleplay";
    GoogleNew::init();
    GooglePlayGames::init();
    GoogleAnalytics::init();
    Platforms::init();
    start();
}

/*
 * Chooses the store page by the client's provider and opens it; providers other than googleplay
 * and ios get an empty address.
 */
#include "game/logic/MoreGames.h"

#include "game/Setting.h"
#include "game/data/GameData.h"
#include "game/main/ClientProperty.h"
#include "platform/App.h"

std::string MoreGames::address()
{
    if (GameData::prop.provider == "googleplay") return Setting::MORE_GAME_URL_GOOGLEPLAY;
    return GameData::prop.provider == "ios" ? Setting::MORE_GAME_URL_IOS : "";
}

void MoreGames::open()
{
    App::openLink(address());
}

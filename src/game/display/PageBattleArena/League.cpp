#include "game/display/PageBattleArena/League.h"

#include <algorithm>
#include <iterator>

#include "lib/L.h"

namespace {

constexpr const char* names[] = {"UI_POPUP_ARENA_WIN_TEXT_MSG_LEAGUE_BRONZE",
                                 "UI_POPUP_ARENA_WIN_TEXT_MSG_LEAGUE_SILVER",
                                 "UI_POPUP_ARENA_WIN_TEXT_MSG_LEAGUE_GOLD"};

} // namespace

std::string League::name(int league)
{
    return league >= 1 && league <= int(std::size(names)) ? L::g(names[league - 1]) : "";
}

std::string League::emblem(int league)
{
    return "league-" + std::to_string(std::clamp(league, 1, int(std::size(names))));
}

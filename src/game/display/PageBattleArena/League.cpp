/*
 * Turns a league's number into its translated name and the names of its drawings. All three
 * functions take their range from the `names` table.
 */
#include "game/display/PageBattleArena/League.h"

#include <algorithm>
#include <iterator>

#include "lib/L.h"

namespace {

constexpr const char* names[] = {"UI_POPUP_ARENA_WIN_TEXT_MSG_LEAGUE_BRONZE",
                                 "UI_POPUP_ARENA_WIN_TEXT_MSG_LEAGUE_SILVER",
                                 "UI_POPUP_ARENA_WIN_TEXT_MSG_LEAGUE_GOLD"};

std::string look(const char* kind, int league)
{
    // Unlike the name, a drawing is given for every number, as the nearest league's: 0 gives
    // "league-1" and 7 gives "league-3".
    return kind + std::to_string(std::clamp(league, 1, int(std::size(names))));
}

} // namespace

std::string League::name(int league)
{
    return league >= 1 && league <= int(std::size(names)) ? L::g(names[league - 1]) : "";
}

std::string League::emblem(int league)
{
    return look("league-", league);
}

std::string League::medal(int league)
{
    return look("medal-", league);
}

/*
 * Tells the player how many squad places are open and which level opens the next one.
 */
#include "game/display/PageBattle/Places.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "lib/L.h"
#include "platform/TextField.h"

std::string Places::prospect(const Prospects& texts, int taken, int open)
{
    constexpr int levels[] = {15, 30, 45, 60};
    // Finds the first level above the player's. Level 30 gives index 2, the text for level 45;
    // from level 60 on the index is 4, the text for all places open.
    const auto next = std::ranges::upper_bound(levels, GameData::player->level) - std::begin(levels);
    return L::g(texts[next]) + " (" + std::to_string(taken) + "/" + std::to_string(open) + ")";
}

void Places::showLocks(const std::vector<Clip*>& locks, int first, int open, int (*levelOf)(int place))
{
    int place = first;
    for (Clip* lock : locks) {
        const int level = levelOf(place);
        // Place numbers count from 1 here: with 3 open, place 3 has no lock and place 4 has one.
        lock->visible = open < place++;
        lock->part<TextField>("text_level").setText(level > 0 ? L::g("UI_TEXT_LEVEL", level) : "");
    }
}

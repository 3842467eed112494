/*
 * Derives a battle's display name from its kind and number alone.
 */
#include "game/data/Battle.h"

#include <algorithm>
#include <array>

#include "lib/L.h"

std::string Battle::name() const
{
    constexpr std::array modes = {"UI_PAGE_ATTACK_TEXT_MSG_MODE_NORMAL", "UI_PAGE_ATTACK_TEXT_MSG_MODE_NIGHTMARE",
                                  "UI_PAGE_ATTACK_TEXT_MSG_MODE_HELL", "UI_PAGE_ATTACK_TEXT_MSG_MODE_INFERNO"};

    // Difficulty 1 reads index 0. The clamp keeps odd numbers inside the array: 0 reads index 0
    // and 7 reads index 3.
    if (kind == Advanced) return L::g(modes[std::clamp(number, 1, int(modes.size())) - 1]);
    return number > normal_stages ? L::g("UI_PAGE_ATTACK_TEXT_MSG_ELITE_BATTLE", number - normal_stages)
                                  : L::g("UI_PAGE_ATTACK_TEXT_MSG_BATTLE", number);
}

/*
 * Builds the message about a battle whose answer was lost; an unknown result adds no second line.
 */
#include "game/logic/Fought.h"

#include "game/logic/Action.h"
#include "lib/L.h"

void tellFoughtUnseen(const Belongings& owned_before, std::optional<bool> was_won)
{
    std::string words = L::g("UI_CONNECT_POPUP_TEXT_MSG_FOUGHT");
    if (was_won) words += "\n" + L::g(*was_won ? "UI_POPUP_ARENA_WIN_TITLE" : "UI_POPUP_ARENA_LOSE_TITLE");
    tellDone(words, owned_before);
}

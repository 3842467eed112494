/*
 * Extends the yes-or-no question with a button for more games, and pauses around it.
 */
#include "game/display/popup/main/QuitGamePopup.h"

#include "game/common/InterSwf.h"
#include "game/display/GameView.h"
#include "game/logic/MoreGames.h"

const Announce<QuitGamePopup> announced{{.key = "quit"}};

void QuitGamePopup::onCreated()
{
    DecidePopup::onCreated();
    onTap(part("btn_more_game"), "get_some", &MoreGames::open);
    constexpr int with_games = 1, without = 2;
    // Without an address for more games, the look without them is chosen.
    stopAt(MoreGames::address().empty() ? without : with_games);
}

void QuitGamePopup::onActivated(std::string question, std::function<void()> callback)
{
    GameView::invisibleTutorialLayer(true);
    // The update is a toggle, so each activation needs exactly one `onDeactivated()` to undo it.
    InterSwf::inter_battle_pause.update();
    DecidePopup::onActivated(std::move(question), std::move(callback));
}

void QuitGamePopup::onDeactivated()
{
    GameView::invisibleTutorialLayer(false);
    InterSwf::inter_battle_pause.update(); // toggles the pause, so the battle continues
}

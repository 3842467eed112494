#include "game/display/popup/main/QuitGamePopup.h"

#include "game/common/InterSwf.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/logic/MoreGames.h"

const Announce<QuitGamePopup> announced{{.key = "quit"}};

void QuitGamePopup::load(const std::string& question, std::function<void()> callback)
{
    open<QuitGamePopup>(question, std::move(callback));
}

void QuitGamePopup::onCreated()
{
    DecidePopup::onCreated();
    onTap(part("btn_more_game"), "get_some", &MoreGames::open);
    constexpr int with_games = 1, without = 2;
    stopAt(MoreGames::address().empty() ? without : with_games);
}

void QuitGamePopup::onActivated(std::string question, std::function<void()> callback)
{
    GameView::invisibleTutorialLayer(true);
    DecidePopup::onActivated(std::move(question), std::move(callback));
}

void QuitGamePopup::onDeactivated()
{
    GameView::invisibleTutorialLayer(false);
}

void QuitGamePopup::onRefused()
{
    // The back key that opened this prompt has paused the battle: let it go on.
    const auto& full_screen = GameView::level_page_map[6];
    if (full_screen && full_screen->key == "battle_pvp") InterSwf::inter_battle_pause.update();
}

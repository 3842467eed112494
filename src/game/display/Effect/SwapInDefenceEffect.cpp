#include "game/display/Effect/SwapInDefenceEffect.h"

#include "game/data/GameData.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/display/page/pop/DefencePage.h"

const Announce<SwapInDefenceEffect> announced{{.key = "in_defence", .back_key = false, .below_popups = true}};

namespace {

constexpr int waits = 51, goes_on = 55, opens = 62, last = 79;

/// Returns the battle that the server has sent, or null after a refusal.
std::shared_ptr<DefencePage> nextBattle()
{
    const auto battle = Page::find<DefencePage>();
    return battle && battle->shown() ? battle : nullptr;
}

} // namespace

void SwapInDefenceEffect::onCreated()
{
    onFrame([this] {
        if (playing()) step();
    });
}

void SwapInDefenceEffect::onActivated()
{
    const auto tip = GameData::getTip();
    part<DisplayObject>("tip").visible = tip != nullptr;
    if (tip) text_tip.setText(tip->tip);
    playFrom(1);
    emblem.play();
    GameView::invisibleTutorialLayer(true);
}

void SwapInDefenceEffect::step()
{
    if (frame() == waits) stop();
    if (frame() == opens) {
        battle_ = nextBattle();
        // Otherwise the back key would pause the battle before it begins. After a refusal, the player must be able to
        // close the server's message.
        if (battle_) GameView::addLoading();
    }
    if (frame() >= last) end();
}

void SwapInDefenceEffect::reStart()
{
    if (!shown()) return;
    playFrom(goes_on);
}

void SwapInDefenceEffect::end()
{
    stopAt(last);
    emblem.stop();
    close();
    GameView::invisibleTutorialLayer(false);
    const auto battle = std::exchange(battle_, nullptr);
    if (!battle) return;
    GameView::removeLoading();
    if (battle->shown()) battle->realStart();
}

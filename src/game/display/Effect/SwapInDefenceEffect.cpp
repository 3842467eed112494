#include "game/display/Effect/SwapInDefenceEffect.h"

#include "game/data/GameData.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/display/page/pop/DefencePage.h"

const Announce<SwapInDefenceEffect> announced{{.key = "in_defence", .back_key = false, .below_popups = true}};

namespace {

constexpr int closed = 19, waits = 51, goes_on = 55, opens = 62, last = 79;

} // namespace

void SwapInDefenceEffect::onCreated()
{
    onFrame([this] {
        if (isProgress) step();
    });
}

void SwapInDefenceEffect::onActivated()
{
    text_tip.setText("");
    playFrom(1);
    isProgress = true;
    GameView::invisibleTutorialLayer(true);
}

void SwapInDefenceEffect::step()
{
    if (frame() == closed) {
        const auto tip = GameData::getTip();
        text_tip.setText(tip ? tip->tip : "");
    }
    if (frame() == waits) {
        stop();
        isProgress = false;
    }
    if (frame() == opens) {
        GameView::addLoading();
        text_tip.setText("");
    }
    if (frame() >= last) end();
}

void SwapInDefenceEffect::reStart()
{
    if (!shown()) return;
    playFrom(goes_on);
    isProgress = true;
}

void SwapInDefenceEffect::end()
{
    isProgress = false;
    stopAt(last);
    GameView::removeLoading();
    close();
    GameView::invisibleTutorialLayer(false);
    if (const auto battle = Page::find<DefencePage>(); battle && battle->shown()) battle->realStart();
}

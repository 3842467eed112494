#include "game/display/popup/main/VolatileNotice.h"

#include "game/Config.h"
#include "game/display/Effect/PlayerLevelUpEffect.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/TaxPage.h"
#include "game/display/page/sub/TrainPage.h"

namespace {

/// Whether an animation shows a new level of the player, what a hero has learnt, or a collected tax.
bool isCelebrating()
{
    const auto isBusy = [](const auto& page) { return page && page->shown() && page->isBusy(); };
    return Effect::get<PlayerLevelUpEffect>()->shown() || isBusy(Page::find<TrainPage>()) ||
           isBusy(Page::find<TaxPage>());
}

} // namespace

void VolatileNotice::onActivated(std::string message, std::function<void()> callback)
{
    text_message.showPlain(message);
    ok_callback = std::move(callback);
    instE.alpha = 1;
    instE.setHeight(closedHeight());
    // If the previous toast is still fading out, animating the opacity here stops the fading.
    opening_ = animate(instE, {.height = openHeight(), .alpha = 1}, Config::SPREAD_OUT_TIME, Ease::Quartic,
                       whileAlive([this] { hold(); }));
    opening_.pause();
    openWhenFree();
}

void VolatileNotice::openWhenFree()
{
    constexpr double pause = 50;

    next_try_.cancel();
    visible = !isCelebrating();
    if (visible) return opening_.resume();
    next_try_ = Clock::after(pause, [this] { openWhenFree(); });
}

void VolatileNotice::hold()
{
    animate(instE, {.height = openHeight()}, Config::VOLATILE_TIME, Ease::None, whileAlive([this] { fold(); }));
}

void VolatileNotice::fold()
{
    animate(instE, {.height = closedHeight(), .alpha = 0}, Config::SPREAD_IN_TIME, Ease::Quartic,
            whileAlive([this] { GameView::unloadToast(*this); }));
}

void VolatileNotice::onDeactivated()
{
    if (const auto callback = ok_callback) callback();
}

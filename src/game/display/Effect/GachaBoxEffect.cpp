/*
 * Starts the chest's three clips together and closes the effect at the last frame of the main
 * clip. The reward is kept until then, for the popup.
 */
#include "game/display/Effect/GachaBoxEffect.h"

#include "game/common/SoundControl.h"
#include "game/data/CReward.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/GachaAcquirePopup.h"

const Announce<GachaBoxEffect> announced{{.key = "gacha"}};

void GachaBoxEffect::onCreated()
{
    onFrame([this] {
        if (shown() && playing() && frame() == frames()) close();
    });
}

void GachaBoxEffect::onActivated(std::shared_ptr<CReward> reward)
{
    reward_ = std::move(reward);
    SoundControl::play("gacha");
    for (Clip* clip : {static_cast<Clip*>(this), &instBox, &instBoxCap}) clip->playFrom(1);
}

void GachaBoxEffect::close()
{
    for (Clip* clip : {static_cast<Clip*>(this), &instBox, &instBoxCap}) clip->stop();
    // Effects normally lie above popups, so the chest has to go before the prizes can be seen.
    Effect::close();
    Popup::open<GachaAcquirePopup>(reward_);
}

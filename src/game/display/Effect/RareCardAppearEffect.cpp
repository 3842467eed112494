/*
 * Presents a rare hero until the player taps. The hero and `then` are kept from the activation to
 * `close()`, which passes both to the popup.
 */
#include "game/display/Effect/RareCardAppearEffect.h"

#include "game/common/SoundControl.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/HeroGetPopup.h"

const Announce<RareCardAppearEffect> announced{{.key = "rare_card"}};

void RareCardAppearEffect::onCreated()
{
    onClick([this] { close(); });
}

void RareCardAppearEffect::onActivated(std::shared_ptr<const HeroModel> hero, std::function<void()> then)
{
    hero_ = std::move(hero);
    then_ = std::move(then);
    // The tutorial layer lies above the effects, so its guide arrow could cover the card.
    // `close()` shows the layer again.
    GameView::invisibleTutorialLayer(true);
    SoundControl::play("high_star");
    instSlotHeroCur.BuildOnHeroModel(hero_);
    playFrom(1);
}

void RareCardAppearEffect::close()
{
    stop();
    GameView::invisibleTutorialLayer(false);
    Effect::close();
    Popup::open<HeroGetPopup>(hero_, std::move(then_));
}

#pragma once

#include "game/display/Effect/Effect.h"
#include "game/display/Slot/CSlotHeroCur.h"

/// The animation for a new rare hero: three figures in a bright light, then the card of the hero who steps forward. A
/// tap ends it at any time and opens a popup about the hero.
class RareCardAppearEffect : public Effect {
public:
    using Effect::Effect;

    void onCreated() override;
    /// A tap opens a popup about the hero. `then` is called when the player has closed this popup.
    void onActivated(std::shared_ptr<const HeroModel> hero, std::function<void()> then);
    void close() override;

private:
    CSlotHeroCur& instSlotHeroCur = part("card.instSlotHeroCur");
    std::shared_ptr<const HeroModel> hero_;
    std::function<void()> then_;
};

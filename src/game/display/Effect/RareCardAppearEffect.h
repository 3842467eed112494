#pragma once

#include "game/display/Effect/Effect.h"
#include "game/display/Slot/CSlotHeroCur.h"

/// A rare hero arrives: light, three figures in it, and the card of the one who steps forward. A tap, at any time,
/// leads on to what he can do.
class RareCardAppearEffect : public Effect {
public:
    using Effect::Effect;

    void onCreated() override;
    /// `then` runs when the player has read about him.
    void onActivated(std::shared_ptr<const HeroModel> hero, std::function<void()> then);
    void close() override;

private:
    CSlotHeroCur& instSlotHeroCur = part("card.instSlotHeroCur");
    std::shared_ptr<const HeroModel> hero_;
    std::function<void()> then_;
};

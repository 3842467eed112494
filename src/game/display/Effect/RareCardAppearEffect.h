#pragma once

#include "game/display/Effect/Effect.h"
#include "game/display/Slot/CSlotHeroCur.h"

/// The arrival of a rare hero: light, three figures in it, and the card of the one that steps forward. A tap, at any
/// time, opens a popup about the hero.
class RareCardAppearEffect : public Effect {
public:
    using Effect::Effect;

    void onCreated() override;
    /// `then` is called after the popup about the hero has closed.
    void onActivated(std::shared_ptr<const HeroModel> hero, std::function<void()> then);
    void close() override;

private:
    CSlotHeroCur& instSlotHeroCur = part("card.instSlotHeroCur");
    std::shared_ptr<const HeroModel> hero_;
    std::function<void()> then_;
};

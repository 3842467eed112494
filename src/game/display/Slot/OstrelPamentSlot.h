#pragma once

#include "game/display/Slot/PaymentSlot.h"

/// A pack of gold in the edition for the streaming platform (Ostrel), which adds some of its own currency, Velloc. A
/// gift pack goes to the streamer whose fan clan the player has joined.
class OstrelPamentSlot : public PaymentSlot {
public:
    using PaymentSlot::PaymentSlot;

    void Update() override;

private:
    void buy() const override;
    bool isGift() const;
};

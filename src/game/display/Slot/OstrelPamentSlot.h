#pragma once

#include "game/display/Slot/PaymentSlot.h"

/// A pack as the streaming platform's edition sells it: with the platform's currency, or as a gift to the streamer of
/// the player's clan.
class OstrelPamentSlot : public PaymentSlot {
public:
    using PaymentSlot::PaymentSlot;

    void Update() override;

private:
    void buy() const override;
    bool isGift() const;
};

#pragma once

#include "game/display/Slot/PaymentSlot.h"

/// A pack of gold in the edition of the streaming platform. It costs the platform's currency, or it is a gift to the
/// streamer of the player's clan.
class OstrelPamentSlot : public PaymentSlot {
public:
    using PaymentSlot::PaymentSlot;

    void Update() override;

private:
    void buy() const override;
    bool isGift() const;
};

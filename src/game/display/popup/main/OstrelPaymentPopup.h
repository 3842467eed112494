#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// Sells packs of gold in the game's edition for the streaming platform Ostrel. Some packs are gifts for the streamer
/// whose fan clan the player has joined.
class OstrelPaymentPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;
    void onChanged() override;

private:
    List& list = part("list");
};

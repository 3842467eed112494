#pragma once

#include "game/display/Hero/CUIStats.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"

/// Presents a hero who has joined the player. No screen opens this popup.
class HireSuccessPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero, std::string message);

private:
    Clip& instStage = part("instStage");
    CSlotHeroCur& instSlotHeroCur = part("instStage.card.instSlotHeroCur");
    CUIStatsSe& instUIStats = part("instUIStats");
    TextField& text_message = part("text_message");
};

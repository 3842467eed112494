#pragma once

#include "game/display/Hero/CUIStats.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"

/// A hero who has joined the player.
class HireSuccessPopup : public With<Popup, std::shared_ptr<Hero>, std::function<void()>> {
public:
    using With::With;

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero, std::function<void()> then) override;
    void onDeactivated() override;

private:
    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    CUIStatsSe& instUIStats = part("instUIStats");
    std::function<void()> then_;
};

#pragma once

#include "game/display/Hero/CUIStats.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"

/// A hero has joined the player, wherever he comes from.
class HireSuccessPopup : public With<Popup, std::shared_ptr<Hero>, std::function<void()>, std::string> {
public:
    using With::With;

    static void load(const std::shared_ptr<Hero>& hero, const std::string& message, std::function<void()> then = {});

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero, std::function<void()> then, std::string message) override;
    void onDeactivated() override;

private:
    Clip& instStage = part("instStage");
    CSlotHeroCur& instSlotHeroCur = part("instStage.card.instSlotHeroCur");
    CUIStatsSe& instUIStats = part("instUIStats");
    TextField& text_message = part("text_message");
    std::function<void()> then_;
};

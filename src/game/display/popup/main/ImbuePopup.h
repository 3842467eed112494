#pragma once

#include "game/display/PageEquip/EquipTarget.h"
#include "game/display/PageEquip/ForgeRest.h"
#include "game/display/Simple/OneShot.h"
#include "game/display/popup/Popup.h"

struct Equip;

/// Gives a piece of equipment a new power, which replaces its current power.
class ImbuePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<Equip> piece);
    void onChanged() override;
    void onDeactivated() override;

private:
    void SuccessEquipEnhance(); ///< called when the piece has its new power; plays the animation
    void BuildPiece();
    void showCooldown();

    EquipTarget& instTarget = part("instTarget");
    TextField& text_imbue = part("text_imbue");
    TextField& text_count = part("text_count");
    TextField& text_price = part("text_price_0");
    TextField& text_gold = part("text_price_1");
    Button& btn_imbue = part("btn_imbue");
    ForgeRest& instRest = part("instRest");
    OneShot& instFxSuccess = part("instFxSuccess");

    std::shared_ptr<Equip> piece_;
    Registration cooldown_; ///< callback for the countdown of the forge's cooldown
};

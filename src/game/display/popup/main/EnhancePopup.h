#pragma once

#include <array>

#include "game/display/PageEquip/EquipTarget.h"
#include "game/display/PageEquip/ForgeRest.h"
#include "game/display/Simple/CCheckBox.h"
#include "game/display/Simple/CDrovGuage.h"
#include "game/display/Simple/OneShot.h"
#include "game/display/popup/Popup.h"
#include "game/logic/EquipLogic.h"
#include "platform/Clock.h"

struct Equip;

/// Enhances a piece of equipment level by level: with single tries, or with automatic ones until the player stops them
/// or the server refuses one.
class EnhancePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<Equip> piece);
    void onChanged() override;
    void onDeactivated() override;
    void gotoClose() override;

private:
    EquipLogic::Try callbacks();
    void showResult(int equip_id, bool has_risen, bool cooldown_ended);
    void BuildPiece();
    void BuildStats();
    void BuildChance();
    void showCooldown();
    void tryAgain();
    void setAuto(bool runs);
    void hideEffects();

    EquipTarget& instTarget = part("instTarget");
    std::vector<Clip*> instStat = parts<Clip>("instStat_", 3); ///< stats of the piece, each with an icon
    DisplayObject& instFull = part("instFull");                ///< shown when the piece has reached the highest level

    CDrovGuage& instGuage = part("instGuage");
    TextField& text_percent = part("text_percent");
    TextField& text_remain_time = part("text_remain_time");
    DisplayObject& instEffectArrowHigh = part("instEffectArrowHigh");
    DisplayObject& instEffectArrowLow = part("instEffectArrowLow");
    CCheckBox& instCheckBox = part("instCheckBox");
    CSlotAsset& instSlotProtect = part("instSlotProtect");
    TextField& text_protect = part("lbl_enchant_pop_text5");

    TextField& text_price = part("text_price_0");
    TextField& text_gold = part("text_price_1");
    Button& btn_enforce = part("btn_enforce_0");
    Button& btn_auto = part("btn_enforce_1");
    Button& btn_auto_stop = part("btn_enforce_1_stop");
    DisplayObject& insetAutoCover = part("insetAutoCover");
    ForgeRest& instRest = part("instRest");

    OneShot& instStrike = part("instStrike"); ///< the hammer's blow
    /// Effects of a try. The first index says whether the level has risen, the second whether an item has ended the
    /// forge's cooldown.
    const std::array<std::array<OneShot*, 2>, 2> effects = {
        {{&part<OneShot>("instFxFail"), &part<OneShot>("instFxCoolFail")},
         {&part<OneShot>("instFxSuccess"), &part<OneShot>("instFxCool")}}};

    std::shared_ptr<Equip> piece_;
    bool has_risen_ = false; ///< whether the last try has raised the level
    Registration chance_,    ///< callback for the countdown to the next change of the success rate
        cooldown_;           ///< callback for the countdown of the forge's cooldown
    bool autoState = false;  ///< whether the popup tries again after each answer
    Clock::Timer next_try_;
};

#pragma once

#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"

/// Tells the story of a hero, and whether the hero can be reborn. A tap on the popup closes it.
class HeroDetailPopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::shared_ptr<const HeroModel>& model); ///< does nothing if `model` is null

    void onCreated() override;
    void onActivated(std::shared_ptr<const HeroModel> model);

private:
    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    TextField& text_desc = part("text_desc");
    TextField& text_type = part("text_type");
    TextField& text_grade = part("text_grade");
    TextField& text_rebirth = part("text_rebirth");
};

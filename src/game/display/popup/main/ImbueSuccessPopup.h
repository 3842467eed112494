#pragma once

#include "game/display/PageEquip/EquipTarget.h"
#include "game/display/popup/Popup.h"

struct Equip;

/// Shows the new power of a piece of equipment.
class ImbueSuccessPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<Equip> piece);

private:
    EquipTarget& instTarget = part("instTarget");
    TextField& text_new_imbue = part("text_new_imbue");
    TextField& text_imbue = part("text_imbue");
};

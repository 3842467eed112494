/*
 * Shows a piece of equipment with the name and effect of its imbued power, read from the piece at
 * activation, until the player taps OK.
 */
#include "game/display/popup/main/ImbueSuccessPopup.h"

#include "game/data/EquipData.h"
#include "game/display/GameView.h"

const Announce<ImbueSuccessPopup> announced{{.key = "imbue_success"}};

void ImbueSuccessPopup::onCreated()
{
    onTap(part("btn_ok"), "btn_click1", [this] { close(); });
}

void ImbueSuccessPopup::onActivated(std::shared_ptr<Equip> piece)
{
    instTarget.Build(piece);
    text_new_imbue.setText(piece->getImbueBaseName());
    text_imbue.setText(piece->imbue_effect);
}

#include "game/display/popup/main/ImbueSuccessPopup.h"

#include "game/data/EquipData.h"
#include "game/display/GameView.h"

const Announce<ImbueSuccessPopup> announced;

void ImbueSuccessPopup::load(const std::shared_ptr<Equip>& piece)
{
    GameView::openPopup("imbue_success", with(piece));
}

void ImbueSuccessPopup::onCreated()
{
    for (const char* button : {"btn_ok", "btn_close"}) onTap(part(button), "btn_click1", [this] { close(); });
}

void ImbueSuccessPopup::onActivated(std::shared_ptr<Equip> piece)
{
    instTarget.Build(piece);
    text_new_imbue.setText(piece->getImbueBaseName());
    text_imbue.setText(piece->imbue_effect);
}

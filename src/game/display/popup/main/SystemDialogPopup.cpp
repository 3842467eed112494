#include "game/display/popup/main/SystemDialogPopup.h"

const Announce<SystemDialogPopup> announced("game.display.popup.main.SystemDialogPopup");

void SystemDialogPopup::onCreated()
{
    btn_ok.onClick([this] { close(); });
}

void SystemDialogPopup::onActivated(const Arguments& arguments)
{
    text_desc.showMarkup(" <font color='#000000'>" + arguments.text(0) + "</font>");
}

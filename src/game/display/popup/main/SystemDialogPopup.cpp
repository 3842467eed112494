/*
 * Puts a message into a black font tag, shows it as markup, and closes when the button is clicked.
 */
#include "game/display/popup/main/SystemDialogPopup.h"

#include "game/display/GameView.h"

const Announce<SystemDialogPopup> announced{{.key = "system_dialog"}};

void SystemDialogPopup::onCreated()
{
    btn_ok.onClick([this] { close(); });
}

void SystemDialogPopup::onActivated(std::string message)
{
    text_desc.showMarkup(" <font color='#000000'>" + message + "</font>");
}

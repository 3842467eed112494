/*
 * Shows the clan's current notice beside an empty field for a new one. The popup closes only from
 * the request's callback, so the typed text stays until then.
 */
#include "game/display/popup/main/ClanNoticePopup.h"

#include "game/data/ClanData.h"
#include "game/display/makeRoomFor.h"
#include "game/logic/ClanLogic.h"

const Announce<ClanNoticePopup> announced{{.key = "clan_notice"}};

void ClanNoticePopup::onCreated()
{
    onTap(part("btn_ok"), "btn_click1",
          [this] { ClanLogic::reqChangeNotice(text_input.text(), whileAlive([this] { close(); })); });
    // Spaces count as text here, so only an empty field disables the button.
    text_input.on(On::Edited, [this] { part<Button>("btn_ok").enable(!text_input.text().empty()); });
    makeRoomFor(text_input);
}

void ClanNoticePopup::onActivated()
{
    text_input.setText("");
    part<Button>("btn_ok").enable(false);
    part<TextField>("text_desc").setText(ClanData::myClan ? ClanData::myClan->notice : "");
}

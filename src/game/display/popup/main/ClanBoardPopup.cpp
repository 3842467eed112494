#include "game/display/popup/main/ClanBoardPopup.h"

#include "game/display/PageClan/ClanBoardSlot.h"
#include "game/display/makeRoomFor.h"
#include "game/logic/ClanLogic.h"

const Announce<ClanBoardPopup> announced{{.key = "clan_board"}};

void ClanBoardPopup::load()
{
    ClanLogic::requestClanBoardList([] { open<ClanBoardPopup>(); });
}

void ClanBoardPopup::onCreated()
{
    onTap(btn_write, "btn_click1", [this] { write(); });
    text_input.on(On::Edited, [this] { btn_write.enable(!text_input.text().empty()); });
    makeRoomFor(text_input);
}

void ClanBoardPopup::onActivated()
{
    text_input.setText("");
    btn_write.enable(false);
    list.toTop();
    onChanged();
}

void ClanBoardPopup::onChanged()
{
    list.fill(ClanLogic::board_list, &ClanBoardSlot::Build);
}

/// What the server refuses stays in the field.
void ClanBoardPopup::write()
{
    ClanLogic::doWriteBoard(text_input.text(), whileAlive([this] {
                                text_input.setText("");
                                btn_write.enable(false);
                                list.toTop();
                            }));
}

/*
 * Shows the posts in `ClanLogic::board_list` page by page and sends new ones. `load` opens the
 * popup once the posts have arrived, and each change rebuilds the pages from the list's current
 * size.
 */
#include "game/display/popup/main/ClanBoardPopup.h"

#include "game/display/makeRoomFor.h"
#include "game/logic/ClanLogic.h"
#include "lib/StringUtil.h"

const Announce<ClanBoardPopup> announced{{.key = "clan_board"}};

// The callback uses `slots_`, which is initialized after `pages_`, so it must not run while
// `pages_` is being constructed.
ClanBoardPopup::ClanBoardPopup(const ArtNode& art)
    : Popup(art), pages_(part("list"), [this](std::size_t slot, std::size_t post) {
          // Slots past the end of the list are hidden: with seven posts, the second page shows two
          // and hides three.
          slots_[slot]->visible = post < ClanLogic::board_list.size();
          if (slots_[slot]->visible) slots_[slot]->Build(ClanLogic::board_list[post]);
      })
{
}

void ClanBoardPopup::load()
{
    ClanLogic::requestClanBoardList([] { open<ClanBoardPopup>(); });
}

void ClanBoardPopup::onCreated()
{
    onTap(btn_write, "btn_click1", [this] { write(); });
    // Spaces alone do not enable the button. The trimming serves this check only; `write` sends
    // the text as typed.
    text_input.on(On::Edited, [this] { btn_write.enable(!StringUtil::trim(text_input.text()).empty()); });
    makeRoomFor(text_input);
}

void ClanBoardPopup::onActivated()
{
    text_input.setText("");
    btn_write.enable(false);
    pages_.CleanPage();
    onChanged();
}

void ClanBoardPopup::onChanged()
{
    instCover.visible = ClanLogic::board_list.empty();
    pages_.Build(ClanLogic::board_list.size());
}

/// Sends the text. If the server refuses the text, it stays in the input field.
void ClanBoardPopup::write()
{
    ClanLogic::doWriteBoard(text_input.text(), whileAlive([this] {
                                text_input.setText("");
                                btn_write.enable(false);
                                pages_.CleanPage();
                            }));
}

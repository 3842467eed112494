/*
 * Shows one of a fixed list of help texts, chosen by number. The table holds keys, not texts, and
 * onActivated looks them up with L::g each time. The title is a label inside a clip that has its
 * own frame for each number, and the base class displays the text itself.
 */
#include "game/display/popup/main/FuncDescPopup.h"

#include <iterator>

#include "game/display/GameView.h"
#include "lib/L.h"

const Announce<FuncDescPopup> announced{{.key = "func_desc"}};

namespace {

struct Help {
    const char* text;
    const char* title;
};

// The position in this table is the number that callers pass, and also the frame of instTitle. A
// new row in the middle would shift both for the rows after it.
constexpr Help helps[] = {
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgAttackAdv", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgAttackAdv"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgHeroRebirth", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgHeroRebirth"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgRuneUpgrade", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgRuneUpgrade"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgRuneEquip", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgRuneEquip"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgEvolution", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgEvolution"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgTowerUpgrade", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgTowerUpgrade"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgGuild", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgGuild"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgGuildWar", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgGuildWar"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgImbue", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgImbue"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgClanWar", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgClanWar"},
    {"UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgGcq3", "UI_FUNC_DESC_POPUP_TEXT_IMAGE_TEXT_FuncDescMsgGcq3"},
    {"UI_PUB_PAGE_TEXT_CONST_HELP", "UI_PUB_PAGE_TEXT_CONST_HELP_TITLE"},
};

} // namespace

void FuncDescPopup::onActivated(int number)
{
    // Numbers start at 1, so 5 selects helps[4], the evolution text. With 12 rows, 12 is the last
    // valid number.
    if (number < 1 || number > int(std::size(helps))) return; // the popup keeps its last text
    const Help& help = helps[number - 1];
    instTitle.stopAt(number);
    lbl_text_title.setText(L::g(help.title));
    showText(L::g(help.text));
}

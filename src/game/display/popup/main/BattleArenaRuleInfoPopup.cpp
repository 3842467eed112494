/*
 * Writes the rules as markup into a scrolling field, which starts at the top each time the popup
 * opens.
 */
#include "game/display/popup/main/BattleArenaRuleInfoPopup.h"

#include "lib/L.h"
#include "platform/Scroll.h"

const Announce<BattleArenaRuleInfoPopup> announced{{.key = "battle_arena_ruleinfo"}};

void BattleArenaRuleInfoPopup::onActivated()
{
    part<TextField>("scroll.text_rule").setMarkup(L::g("UI_CONST_MESSAGE_TEXT_MSG_FuncDescMsgArenaRuleInfo"));
    part<Scroll>("scroll").toTop();
}

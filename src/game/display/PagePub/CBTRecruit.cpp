/*
 * Formats the counts beside the summon buttons; with 1 of 3 free summons left, the daily text ends
 * in ": 1/3)".
 */
#include "game/display/PagePub/CBTRecruit.h"

#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CBTRecruitBeginner> rare;
const Announce<CBTRecruitMid> of_friends;

void CBTRecruitBeginner::SetText(int free_left, int free_max, int payable)
{
    instTxtUseCountDaily.setText("(" + L::g("UI_PUB_TEXT_BTN_MSG_FREE_SUMMON") + ": " + std::to_string(free_left) +
                                 "/" + std::to_string(free_max) + ")");
    instTxtTicketCount.setText(StringUtil::commaInt(payable));
}

// Hides the `SetText()` of the base class instead of overriding it, so the shared texts are set
// through a qualified call.
void CBTRecruitMid::SetText(int free_left, int free_max, int payable, int cost)
{
    CBTRecruitBeginner::SetText(free_left, free_max, payable);
    text_count.setText(L::g("UI_PUB_PAGE_TEXT_COST", cost));
}

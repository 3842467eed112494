/*
 * Writes the raid's rules as markup and scrolls back to the top whenever the popup opens.
 */
#include "game/display/popup/main/BossRaidRuleInfoPopup.h"

#include "lib/L.h"
#include "platform/Scroll.h"

const Announce<BossRaidRuleInfoPopup> announced{{.key = "bossraid_ruleinfo"}};

void BossRaidRuleInfoPopup::onActivated()
{
    part<TextField>("scroll.text_rule").setMarkup(L::g("DB_VALUE_CONST_RAID_FUNC_DESC"));
    part<Scroll>("scroll").toTop();
}

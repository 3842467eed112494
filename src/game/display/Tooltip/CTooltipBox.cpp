/*
 * Writes a name and a description into the box and places it beside the tapped icon, or below the
 * marker for a monster. Each Show() writes before it calls showAt(), so that the box already has
 * its new size when it is placed.
 */
#include "game/display/Tooltip/CTooltipBox.h"

#include "game/data/model/RankTier.h"
#include "game/data/model/SectionModel.h"
#include "game/display/Tooltip/TooltipText.h"
#include "lib/L.h"

const Announce<CTooltipBox> box;
const Announce<CTooltipLeagueReward> league_reward;
const Announce<CTooltipMonster> monster;

void CTooltipBox::Show(const DisplayObject& icon, const RankTier& tier)
{
    write(L::g("UI_BOX_TOOLTIP_TEXT_MSG_NAME") + tier.name + L::g("UI_BOX_TOOLTIP_TEXT_MSG_ABOUT") + tier.reward_desc);
    showAt(icon);
}

void CTooltipLeagueReward::Show(const DisplayObject& icon, const RankTier& tier)
{
    // The builder converts to a reference to its own string, which stays valid because the
    // temporary lives until write() returns.
    write(TooltipText()
              .line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_NAME", tier.name)
              .line("UI_ITEM_TOOLTIP_TEXT_MSG_ITEM_ABOUT", tier.reward_desc));
    showAt(icon);
}

void CTooltipMonster::Show(const DisplayObject& marker, const MonsterModel& monster)
{
    write(TooltipText()
              .line("UI_MONSTER_TOOLTIP_TEXT_MSG_MONSTER_NAME", monster.name)
              .line("UI_MONSTER_TOOLTIP_TEXT_MSG_MONSTER_DESC", monster.detail));
    showAt(marker, 1); // below the marker, because the other monsters are beside it
}

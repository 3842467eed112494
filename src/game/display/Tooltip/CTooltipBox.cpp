#include "game/display/Tooltip/CTooltipBox.h"

#include "game/data/bean/Conquest.h"
#include "game/data/bean/Pvp.h"
#include "game/data/bean/Raid.h"
#include "game/data/model/SectionModel.h"
#include "game/display/Tooltip/TooltipText.h"
#include "lib/L.h"

const Announce<CTooltipBox> box;
const Announce<CTooltipLeagueReward> league_reward;
const Announce<CTooltipMonster> monster;

namespace {

template <class Tier>
std::string rewardText(const Tier& tier)
{
    return L::g("UI_BOX_TOOLTIP_TEXT_MSG_NAME") + tier.name + L::g("UI_BOX_TOOLTIP_TEXT_MSG_ABOUT") + tier.reward_desc;
}

} // namespace

void CTooltipBox::Show(const DisplayObject& icon, const RaidRewardModel& tier)
{
    write(rewardText(tier));
    showAt(icon);
}

void CTooltipBox::ShowGcq(const DisplayObject& icon, const GcqRewardModel& tier)
{
    write(rewardText(tier));
    showAt(icon);
}

void CTooltipLeagueReward::Show(const DisplayObject& icon, const LeagueRewardModel& tier)
{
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
    showAt(marker);
}

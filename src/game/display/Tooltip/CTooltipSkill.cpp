/*
 * Shows a skill's name and description as two labelled lines; the name is first set into one of
 * two texts, depending on whether the skill is for defence.
 */
#include "game/display/Tooltip/CTooltipSkill.h"

#include "game/display/Tooltip/TooltipText.h"
#include "lib/L.h"

const Announce<CTooltipSkill> announced;

void CTooltipSkill::Show(const DisplayObject& icon, const HeroModel::Skill& skill, bool for_defence)
{
    const char* kind = for_defence ? "UI_SKILL_TOOLTIP_TEXT_MSG_SKILL_DEFENCE" : "UI_SKILL_TOOLTIP_TEXT_MSG_SKILL_PVP";
    write(TooltipText()
              .line("UI_SKILL_TOOLTIP_TEXT_MSG_SKILL_NAME", L::g(kind, skill.name))
              .line("UI_SKILL_TOOLTIP_TEXT_MSG_SKILL_DESC", skill.desc));
    showAt(icon);
}

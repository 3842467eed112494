/*
 * Describes a hero, or a placeholder for one, and hands it to the screen when a button is tapped.
 * Show() stores the hero, gets the text from textOf() and picks the buttons; both depend on the
 * sign of `hero_id`. Above 0 is a real hero with the screen's own buttons, below 0 stands for a
 * needed grade, and 0 is a hero known only by its model.
 */
#include "game/display/Tooltip/CTooltipHero.h"

#include <map>

#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/Tooltip/TooltipText.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CTooltipHero> announced;

namespace {

const std::map<TypeTooltip, std::vector<std::string>> buttons = {
    {TypeTooltip::NONE, {}},
    {TypeTooltip::HERO_CHANGE_MATERIAL, {}},
    {TypeTooltip::HERO_CHANGE_MATERIAL_NONE, {"btn_change_material_none"}},
    {TypeTooltip::HERO_SELECT_MATERIAL, {"btn_select_material"}},
    {TypeTooltip::HERO_CHANGE_ENTRY, {"btn_change_entry"}},
    {TypeTooltip::HERO_SELECT_ENTRY, {"btn_select_entry"}},
    {TypeTooltip::HERO_SELECT_MAPEDIT, {"btn_place"}},
};

// Adds the equipment's share in green after the hero's own value. A share of 0 or less is left
// out.
std::string withBonus(int own, int equipment)
{
    const std::string value = StringUtil::commaInt(own);
    return equipment > 0 ? value + " " + TooltipText::colored(StringUtil::gain(equipment), "#8ff08a") : value;
}

std::string strength(const HeroModel& model, bool with_range)
{
    TooltipText text;
    text.line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_NAME", model.name)
        .line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_TYPE", model.getTypeString())
        .line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_GRADE", model.grade)
        .line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_ATK",
              withBonus(HeroData::getAtk(model.id), HeroData::getEquipAtk(model.id)))
        .line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_SPD",
              withBonus(HeroData::getSpeed(model.id), HeroData::getEquipSpeed(model.id)));
    if (with_range)
        text.line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_RANGE",
                  withBonus(HeroData::getRange(model.id), HeroData::getEquipRange(model.id)));
    return text.line("UI_HERO_TOOLTIP_TEXT_MSG_HERO_HP",
                     withBonus(HeroData::getHp(model.id), HeroData::getEquipHp(model.id)));
}

} // namespace

CTooltipHero::CTooltipHero(const ArtNode& art) : CTooltip(art)
{
    // One handler serves all the buttons, so the action learns which hero was chosen but not which
    // button was tapped. Without an action, a tap does nothing here.
    for (const char* button :
         {"btn_change_material_none", "btn_select_material", "btn_change_entry", "btn_select_entry", "btn_place"})
        onButton(button, [this] {
            if (actions_) actions_(hero_);
        });
}

void CTooltipHero::SetBelongToMC(TypeTooltip offers, Actions actions)
{
    offers_ = offers;
    actions_ = std::move(actions);
}

void CTooltipHero::Show(const DisplayObject& cell, const std::shared_ptr<Hero>& hero)
{
    visible = false;
    hero_ = hero;
    const std::string text = hero ? textOf(*hero) : "";
    if (text.empty()) return;
    // A real hero takes `offers_` as it is, so the screen must pass a set that `buttons` contains,
    // otherwise at() throws.
    const TypeTooltip set = hero->hero_id > 0   ? offers_
                            : hero->hero_id < 0 ? TypeTooltip::HERO_CHANGE_MATERIAL_NONE
                                                : TypeTooltip::NONE;
    write(text, buttons.at(set));
    showAt(cell);
}

void CTooltipHero::Show(const CSlotHero& card)
{
    Show(card, card.GetHero());
}

/// `hero` can be a placeholder for a hero that the player doesn't have, see `CSlotHero::BuildForMaterialList()`.
std::string CTooltipHero::textOf(const Hero& hero) const
{
    // The negated id is the grade: a `hero_id` of -4 asks for a hero of grade 4.
    if (hero.hero_id < 0) return L::g("UI_HERO_TOOLTIP_TEXT_MSG_NEED_HERO_GRADE", -hero.hero_id);
    // When `hero_id` is 0, `exp` holds the id of the model instead of experience.
    const auto model = HeroData::getModel(hero.hero_id > 0 ? hero.hero_id : hero.exp);
    if (!model) return "";
    if (hero.hero_id == 0) return L::g("UI_HERO_TOOLTIP_TEXT_MSG_NAME", model->name);
    const bool for_arena = offers_ == TypeTooltip::HERO_CHANGE_ENTRY || offers_ == TypeTooltip::HERO_SELECT_ENTRY;
    return strength(*model, !for_arena);
}

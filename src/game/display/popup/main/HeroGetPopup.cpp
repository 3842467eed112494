/*
 * Fills a popup with a hero's slot, title, grade, type and four base stats. onActivated() also
 * switches the tutorial layer and keeps a callback; onDeactivated() switches the layer back and
 * runs the callback.
 */
#include "game/display/popup/main/HeroGetPopup.h"

#include "game/data/HeroData.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/display/Tooltip/TooltipText.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<HeroGetPopup> announced{{.key = "hero_get"}};

void HeroGetPopup::onCreated()
{
    onTap(*this, "btn_click2", [this] { close(); });
}

void HeroGetPopup::onActivated(std::shared_ptr<const HeroModel> hero, std::function<void()> then)
{
    GameView::invisibleTutorialLayer(true);
    then_ = std::move(then);
    instSlotHeroCur.BuildOnHeroModel(hero);
    const std::string grade = L::g("UI_HERO_TEXT_HERO_STATUS_GRADE", hero->grade);
    const std::string name = TooltipText::inGrade(hero->grade, std::to_string(hero->grade) + "★ " + hero->name);
    text_title.setMarkup(L::g("UI_HERO_RARE_POPUP_TEXT_MSG_HERO_APPEAR", name));
    text_grade.setText(grade);
    text_grade.setColor(CDrovutil::GetColorOnGrade(hero->grade));
    text_type.setText(hero->getTypeString());
    // The order must match the fields text_stat_*, and there must be a value for each field,
    // because the loop runs over the fields.
    const int stats[] = {hero->base_atk, hero->base_speed, hero->base_range, hero->base_hp};
    for (std::size_t i = 0; i < text_stat.size(); ++i) text_stat[i]->setText(StringUtil::commaInt(stats[i]));
}

void HeroGetPopup::onDeactivated()
{
    GameView::invisibleTutorialLayer(false);
    // Empties then_ before the call, so the callback runs at most once per activation and can
    // itself open this popup with a new one.
    if (const auto then = std::exchange(then_, {})) then();
}

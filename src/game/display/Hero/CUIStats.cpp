/*
 * Fills the text fields and the experience gauge that describe a hero. The stats of the first two
 * displays come from HeroData by hero id, while the dictionary reads the base values straight from
 * the model. CUIStats lets CUIStatsSe write the texts and then adds the job icon and the gauge.
 */
#include "game/display/Hero/CUIStats.h"

#include <array>

#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/CDrovutil.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CUIStatsSe> strength;
const Announce<CUIStats> stats;
const Announce<CUIStatsDictionary> dictionary;

namespace {

/// Writes attack, speed, range and health into four text fields.
void write(const std::vector<TextField*>& fields, const std::array<int, 4>& stats,
           std::string (*format)(long long) = StringUtil::commaInt)
{
    // The four values match the fields by position, so `fields` may hold at most four.
    for (std::size_t i = 0; i < fields.size(); ++i) fields[i]->setText(format(stats[i]));
}

void empty(const std::vector<TextField*>& fields)
{
    for (TextField* field : fields) field->setText("");
}

/// Returns the experience at which a level is complete, or 0 if there is no such level.
int expOf(int level)
{
    const auto row = HeroData::getLevelModel(level);
    return row ? row->next_exp : 0;
}

} // namespace

void CUIStatsSe::BuildOn(const std::shared_ptr<const HeroModel>& model)
{
    // Clears everything first, so that nothing of the previous hero remains after one of the early
    // returns below.
    text_level.setText("");
    empty(text_stat);
    empty(text_stat_add);
    if (!model) return;
    text_level.setText(L::g("UI_HERO_TEXT_HERO_STATUS_GRADE", model->grade) + "  (" + model->getTypeString() + ")");
    text_level.setColor(CDrovutil::GetColorOnGrade(model->grade));
    const int id = model->id;
    write(text_stat, {HeroData::getAtk(id), HeroData::getSpeed(id), HeroData::getRange(id), HeroData::getHp(id)});
    // The bonus from equipment is written only for a hero that the player owns. For others the
    // fields stay empty.
    if (!HeroData::getHero(id)) return;
    write(
        text_stat_add,
        {HeroData::getEquipAtk(id), HeroData::getEquipSpeed(id), HeroData::getEquipRange(id), HeroData::getEquipHp(id)},
        StringUtil::gain);
}

void CUIStats::BuildOn(const std::shared_ptr<const HeroModel>& model)
{
    const auto hero = model ? HeroData::getHero(model->id) : nullptr;
    CUIStatsSe::BuildOn(model);
    instIconJob.visible = model != nullptr;
    if (model) instIconJob.stopAt(CDrovutil::GetFrameIndexOnJob(model->type));
    instGuage.visible = hero != nullptr;
    if (hero) showLevel(*hero);
}

void CUIStats::showLevel(const Hero& hero)
{
    // Experience is a running total, so the gauge needs the part gained within this level. If
    // level 1 ends at 100 and level 2 at 300, a level 2 hero with 150 shows 50 of 200. A level
    // without data gives 0 as its end, so the span isn't positive and the gauge is full.
    const int begin = hero.level > 1 ? expOf(hero.level - 1) : 0, span = expOf(hero.level) - begin;
    if (span > 0)
        instGuage.BuildOn(hero.exp - begin, span);
    else
        instGuage.BuildFull(); // the last level
}

void CUIStatsDictionary::BuildOn(const HeroModel& model)
{
    write(text_stat, {model.base_atk, model.base_speed, model.base_range, model.base_hp});
}

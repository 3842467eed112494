/*
 * Prepares a rebirth: shows the hero, the result and the materials, then sends the request.
 * `onActivated()` derives all three from the hero's model. `materials_` has one entry for each
 * required material, in the order of the model, and holds either an owned hero or a placeholder.
 * The selection popup works on the slot tapped last: `candidates()` supplies the choices and
 * `UpdateMaterialSelectHero()` stores the chosen one. `begin()` turns the entries into ids for the
 * server.
 */
#include "game/display/page/sub/HeroRebirthPage.h"

#include "game/data/bean/Hero.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/HeroRebirthSuccessPopup.h"
#include "game/display/popup/main/HeroSelectMaterialPopup.h"
#include "game/display/popup/main/RebirthAlertPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/HeroLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<HeroRebirthPage> announced{{.key = "hero_rebirth", .level = 3}};

namespace {

constexpr int help = 2;

void writeGrade(TextField& field, const HeroModel& model)
{
    field.setText(L::g("UI_HERO_TEXT_HERO_STATUS_GRADE", model.grade));
    field.setColor(CDrovutil::GetColorOnGrade(model.grade));
}

/// Writes the attack, speed, range and health that the hero has at a level.
void writeStats(const std::vector<TextField*>& fields, int hero_id, int level)
{
    // The order must match the numbering of the text fields, and there must be a function for each
    // field passed in: the loop runs over the fields, and both callers pass four.
    constexpr int (*stats[])(int, int) = {HeroData::getAtkRebirth, HeroData::getSpeedRebirth, HeroData::getRangeRebirth,
                                          HeroData::getHpRebirth};
    for (std::size_t i = 0; i < fields.size(); ++i) fields[i]->setText(StringUtil::commaInt(stats[i](hero_id, level)));
}

/// Returns the player's hero with the id `material`, or a placeholder if the player doesn't have this hero. A negative
/// `material` is a grade: -3 stands for any hero of grade 3. `CSlotHero::BuildForMaterialList()` explains the fields of
/// a placeholder.
std::shared_ptr<Hero> entryFor(int material)
{
    // An owned hero is returned as the shared object itself, so `candidates()` can recognise it by
    // comparing pointers.
    if (const auto own = HeroData::getHero(material)) return own;
    const auto missing = std::make_shared<Hero>();
    (material > 0 ? missing->exp : missing->hero_id) = material;
    return missing;
}

} // namespace

void HeroRebirthPage::load(const std::shared_ptr<Hero>& hero)
{
    // The page is opened first, so that the explanation appears on top of it.
    open<HeroRebirthPage>(hero);
    Popup::open<RebirthAlertPopup>();
}

bool HeroRebirthPage::canBeConsumed(const Hero& hero)
{
    // Training is tested first, so a hero who is both in training and in a squad gets the message
    // about training.
    const char* obstacle = hero.train_type > 0  ? "UI_HERO_TOOLTIP_TEXT_SIMPLE_POPUP_CANNOT_REBIRTH_TRAINING"
                           : hero.squad_idx > 0 ? "UI_HERO_TOOLTIP_TEXT_SIMPLE_POPUP_CANNOT_REBIRTH_PVP"
                                                : nullptr;
    if (obstacle) SimplePopup::load(L::g(obstacle, hero.model()->name));
    return !obstacle;
}

void HeroRebirthPage::onCreated()
{
    instSlotSkillBundle.SetSprite(*this);
    instSlotHeroBundle.SetSprite(*this, TypeTooltip::HERO_CHANGE_MATERIAL,
                                 [](const auto&) { Popup::open<HeroSelectMaterialPopup>(); });
    onTap(part("btn_begin"), "btn_click1", [this] { begin(); });
    onTap(part("btn_help"), "btn_click1", [] { Popup::open<FuncDescPopup>(help); });
}

void HeroRebirthPage::onActivated(std::shared_ptr<Hero> hero)
{
    hero_ = std::move(hero);
    // `model` keeps the model alive while the two builders use the bare pointer. Without a hero it
    // is null, and each builder clears its part of the page.
    const auto model = hero_ ? hero_->model() : nullptr;
    BuildTarget(model.get());
    BuildResult(model ? HeroData::getModel(model->rebirth_hero) : nullptr);
    BuildFirstMaterialHeroVec(model.get());
}

void HeroRebirthPage::BuildTarget(const HeroModel* model)
{
    instSlotCurHero.BuildOn(hero_);
    for (TextField* field : {&text_name, &text_level, &text_cur_grade}) field->setText("");
    for (TextField* field : text_stat) field->setText("");
    // The fields are already cleared here, so nothing of an earlier hero remains. Past this line
    // `hero_` can't be null, because the model came from it.
    if (!model) return;
    text_name.setText(model->name);
    text_name.setColor(CDrovutil::GetColorOnGrade(model->grade));
    text_level.setText(L::g("UI_TEXT_LEVEL", hero_->level));
    writeGrade(text_cur_grade, *model);
    writeStats(text_stat, model->id, hero_->level);
}

void HeroRebirthPage::BuildResult(const std::shared_ptr<const HeroModel>& model)
{
    instSlotResultHero.BuildOnHeroModel(model);
    instSlotSkillBundle.Build(model);
    for (TextField* field : {&text_next_grade, &lbl_text_extend_level_info}) field->setText("");
    for (TextField* field : text_stat_add) field->setText("");
    if (!model) return;
    // There are three cases: the result is new to the player, is owned and can still be enhanced,
    // or is owned at its highest enhancement. With `max_enhance` 5, an owned hero at 4 gets the
    // second text and one at 5 the third.
    const auto own = HeroData::getHero(model->id);
    std::string hint = !own ? L::g("UI_HERO_BIRTH_PAGE_TEXT_IMAGE_TEXT_EXTEND_LEVEL_INFO")
                       : own->enhance < model->max_enhance
                           ? L::g("UI_HERO_REBIRTH_TEXT_RESULT_IS_OWNED", model->name)
                           : model->name + ": " + L::g("UI_CONST_MESSAGE_TEXT_MSG_max_enhance_hero2");
    // Other pages show the hero's stats with the enhancement.
    if (hero_->enhance > 0) hint += "\n" + L::g("UI_HERO_REBIRTH_TEXT_WITHOUT_ENHANCEMENT");
    lbl_text_extend_level_info.setText(hint);
    writeGrade(text_next_grade, *model);
    // Uses the level of the present hero with the id of the result, so both columns of stats
    // compare the two at the same level.
    writeStats(text_stat_add, model->id, hero_->level);
}

void HeroRebirthPage::BuildFirstMaterialHeroVec(const HeroModel* model)
{
    materials_.clear();
    if (model)
        for (const int material : model->rebirth_material) materials_.push_back(entryFor(material));
    instSlotHeroBundle.Build(materials_);
}

HeroData::HeroList HeroRebirthPage::candidates() const
{
    // If the index is negative, the conversion turns it into a huge number, so this one comparison
    // rejects both a missing choice and an index past the end.
    const auto place = std::size_t(instSlotHeroBundle.GetCurSelectSlotIndex());
    if (place >= materials_.size()) return {};
    // The placeholder for a grade carries it as a negative id: -3 in the slot asks for the heroes
    // of grade 3.
    HeroData::HeroList heroes = HeroData::getHeroListByGrade(-materials_[place]->hero_id);
    std::erase_if(heroes, [this](const auto& hero) {
        // Leaves out the hero to be reborn and those already in a slot, so no hero can be offered
        // twice.
        return hero == hero_ || std::find(materials_.begin(), materials_.end(), hero) != materials_.end();
    });
    heroes = HeroData::sorted(std::move(heroes), HeroData::sortHeroPageLevel);
    std::reverse(heroes.begin(), heroes.end());
    return heroes;
}

void HeroRebirthPage::UpdateMaterialSelectHero(const std::shared_ptr<Hero>& hero)
{
    const auto place = std::size_t(instSlotHeroBundle.GetCurSelectSlotIndex());
    if (place >= materials_.size()) return;
    materials_[place] = hero;
    instSlotHeroBundle.Build(materials_);
}

/// Sends the request even if materials are missing: the server decides whether the rebirth is possible.
void HeroRebirthPage::begin() const
{
    const auto model = hero_ ? hero_->model() : nullptr;
    if (!model) return;
    std::vector<int> ids;
    HeroData::HeroList gone;
    for (const auto& material : materials_) {
        // Placeholders are sent too, which keeps the ids in the order of the slots: hero 120 and
        // an open slot for grade 3 give 120, -3. They are skipped below, since there is no hero to
        // check or lose.
        ids.push_back(material->hero_id);
        if (material->hero_id <= 0) continue;
        // The first unsuitable material ends the attempt. `canBeConsumed()` has already told the
        // player why.
        if (!canBeConsumed(*material)) return;
        gone.push_back(material);
    }
    // If the player already owns the result, it only becomes stronger, and the reborn hero is gone, too.
    if (HeroData::getHero(model->rebirth_hero)) gone.push_back(hero_);
    std::string guards;
    // Collects the names of placed heroes who would disappear, such as "A, B". The player is asked
    // only if there is at least one.
    for (const auto& hero : gone)
        if (hero->isPlaced()) guards += (guards.empty() ? "" : ", ") + hero->model()->name;
    // Copies the ids, because the player may answer the question after the page's hero or
    // materials have changed.
    const auto rebirth = [hero_id = hero_->hero_id, ids] {
        HeroLogic::rebirth(hero_id, ids, HeroRebirthSuccessPopup::load);
    };
    if (guards.empty()) return rebirth();
    DecidePopup::load(L::g("UI_HERO_REBIRTH_TEXT_DECIDE_POPUP_TOWERS", guards), rebirth);
}

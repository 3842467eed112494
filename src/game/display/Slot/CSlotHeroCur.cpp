/*
 * Draws the large hero card. The three public build methods empty the card, remember the model and
 * pass it to `show` with a level and an enhancement count; they differ in where those numbers come
 * from. The catalogue variant then adds its marks for owned and new heroes, which the other two
 * leave hidden.
 */
#include "game/display/Slot/CSlotHeroCur.h"

#include <algorithm>

#include "game/common/data/ImageResource.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/model/EventModels.h"
#include "game/display/CDrovutil.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CSlotHeroCur> announced;

namespace {

bool isNew(const HeroModel& model)
{
    constexpr std::size_t announced_heroes = 4;

    if (!GameData::hero_event) return false;
    auto ids = StringUtil::split(GameData::hero_event->hero_ids, ",");
    // Only the first four ids of the event count, so a hero listed fifth isn't new. Taking the
    // minimum keeps a shorter list from being padded with empty ids.
    ids.resize(std::min(ids.size(), announced_heroes));
    return std::any_of(ids.begin(), ids.end(),
                       [&](const std::string& id) { return std::atoi(id.c_str()) == model.id; });
}

} // namespace

CSlotHeroCur::CSlotHeroCur(const ArtNode& art) : Clip(art)
{
    Clean();
}

void CSlotHeroCur::Clean()
{
    model_.reset();
    instBg.setLook("hero-card-0");
    instRsc.setPicture(nullptr);
    text_name.setText("");
    text_level.setText("");
    for (Clip* pip : pips_) pip->visible = false;
    instBgName.visible = instIconJob.visible = effect_new.visible = img_back.visible = false;
    effect_new.stop();
}

void CSlotHeroCur::BuildOnHero(const std::shared_ptr<Hero>& hero)
{
    Clean();
    // A hero without a model leaves the card empty, just like a null hero.
    model_ = hero ? hero->model() : nullptr;
    if (model_) show(*model_, hero->level, hero->enhance);
}

void CSlotHeroCur::BuildOnHeroModel(const std::shared_ptr<const HeroModel>& model)
{
    Clean();
    model_ = model;
    if (!model) return;
    // Looks up the player's own hero by the model's id; without one, the card shows level 1 and no
    // enhancements.
    const auto own = HeroData::getHero(model->id);
    show(*model, own ? own->level : 1, own ? own->enhance : 0);
}

void CSlotHeroCur::BuildForCatalogue(const std::shared_ptr<const HeroModel>& model)
{
    Clean();
    model_ = model;
    // `model` must not be null here. The numbers stay at their starting values even for an owned
    // hero, whose ownership shows only through `img_back`.
    show(*model, 1, 0);
    img_back.visible = HeroData::getHero(model->id) != nullptr;
    effect_new.visible = isNew(*model);
    if (effect_new.visible) effect_new.playFrom(1);
}

void CSlotHeroCur::show(const HeroModel& model, int level, int enhance)
{
    instBg.setLook(CDrovutil::lookOnGrade("hero-card", model.grade));
    ImageResource::show(instRsc, "images", model.image, "png");
    text_name.setText(model.name);
    text_name.setColor(CDrovutil::GetColorOnGrade(model.grade));
    text_level.setText(L::g("UI_TEXT_LEVEL", level));
    instBgName.visible = instIconJob.visible = true;
    instIconJob.stopAt(CDrovutil::GetFrameIndexOnJob(model.type));
    for (int i = 0; i < int(pips_.size()); ++i) {
        // With a maximum of 2 and an enhancement of 1, the first pip is on frame 2, the second on
        // frame 1 and the third hidden.
        pips_[i]->visible = i < model.max_enhance;
        pips_[i]->stopAt(i < enhance ? 2 : 1);
    }
}

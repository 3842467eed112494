/*
 * Draws a small hero card from an owned hero, a bare model or an entry of a material list. Each
 * build method first empties the card and then turns on just the parts it needs, so a reused card
 * keeps nothing from its previous hero. `hero_` and `model_` record what is shown, and the
 * getters, the lock and the tap handling depend on them. Marks such as the lock or the selection
 * must therefore be set after building.
 */
#include "game/display/Slot/CSlotHero.h"

#include "game/common/SoundControl.h"
#include "game/common/data/ImageResource.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Pvp.h"
#include "game/data/model/HeroModel.h"
#include "game/display/CDrovutil.h"
#include "game/display/TutorialLogic.h"
#include "lib/L.h"

const Announce<CSlotHero> announced;

CSlotHero::CSlotHero(const ArtNode& art) : Clip(art)
{
    Clean();
    onClick([this] { pick(); });
}

void CSlotHero::Clean()
{
    hero_.reset();
    model_.reset();
    instHeroBg.setLook("slot-0");
    instRsc.setPicture(nullptr);
    for (TextField* text : {&text_name, &text_level, &lbl_text_train}) text->setText("");
    for (DisplayObject* mark :
         std::initializer_list<DisplayObject*>{&instBgName, &instIconJob, &instEnhance, &inst_img_train_bg, &deploy,
                                               &equip, &instNotOwn, &instNeedHero, &instLock, &instSelected})
        mark->visible = false;
}

void CSlotHero::BuildOn(const std::shared_ptr<Hero>& hero, View view)
{
    Clean();
    hero_ = hero;
    if (!hero) return;
    // Comes before the model check, so the status appears even if the hero has no model. It reads
    // `hero_`, which must be set by now.
    if (view == View::Status) BuildStatus();
    const auto model = hero->model();
    if (!model) return;
    show(*model);
    text_level.setText(L::g("UI_TEXT_LEVEL", hero->level));
    if (view != View::Material) return;
    instEnhance.visible = true;
    // Frame 1 stands for no enhancement, so 2 gives frame 3, and anything above 3 stays at frame
    // 4.
    instEnhance.stopAt(std::clamp(hero->enhance, 0, 3) + 1);
}

void CSlotHero::BuildOnHeroModel(const std::shared_ptr<const HeroModel>& model)
{
    Clean();
    model_ = model;
    if (model) show(*model);
}

void CSlotHero::BuildForMaterialList(const std::shared_ptr<Hero>& entry)
{
    Clean();
    if (entry && entry->hero_id > 0) return BuildOn(entry);
    if (entry && entry->hero_id == 0) {
        BuildOnHeroModel(HeroData::getModel(entry->exp));
        // Has to follow BuildOnHeroModel, whose call to Clean hides this mark.
        instNotOwn.visible = true;
    } else if (entry) {
        instNeedHero.visible = true;
        // An id of -3 selects frame 3.
        instNeedHero.stopAt(-entry->hero_id);
    }
    // Set last, because BuildOnHeroModel resets it. GetHero then returns the entry itself, and
    // GetValid is true even for a hero that the player lacks.
    hero_ = entry;
}

std::shared_ptr<const HeroModel> CSlotHero::GetHeroModel() const
{
    const auto of_hero = hero_ ? hero_->model() : nullptr;
    // Falls back to `model_` if the hero has no model, or if the card was built from a model
    // alone.
    return of_hero ? of_hero : model_;
}

int CSlotHero::GetHeroId() const
{
    // The hero goes first, so an entry for a missing hero gives its own 0 or negative id, not the
    // model's id.
    return hero_ ? hero_->hero_id : model_ ? model_->id : 0;
}

void CSlotHero::ShowLock(bool locked)
{
    instLock.visible = locked;
    // The frame depends on whether the card is filled, so call this after building; building again
    // also hides the lock.
    instLock.stopAt(GetValid() ? 2 : 1);
}

void CSlotHero::show(const HeroModel& model)
{
    instHeroBg.setLook(CDrovutil::lookOnGrade("slot", model.grade));
    instIconJob.visible = true;
    instIconJob.stopAt(CDrovutil::GetFrameIndexOnJob(model.type));
    instBgName.visible = true;
    text_name.setText(model.name);
    text_name.setColor(CDrovutil::GetColorOnGrade(model.grade));
    ImageResource::show(instRsc, "images", model.image + "_frame", "png");
}

void CSlotHero::BuildStatus()
{
    constexpr std::uint32_t under_way = 0xFFFF66, over = 0x66FFFF;

    if (!hero_) return;
    const Hero& hero = *hero_;
    if (hero.train_type > 0) {
        // A training type with no time remaining means that the training is complete.
        const bool trains = hero.train_remain > 0;
        lbl_text_train.setText(
            L::g(trains ? "UI_FRAME_IMAGE_HERO_SLOT_TRAINING" : "UI_FRAME_IMAGE_HERO_SLOT_TRAIN_COMPLETE"));
        lbl_text_train.setColor(trains ? under_way : over);
        inst_img_train_bg.visible = true;
    }
    deploy.visible = hero.getCurrentSectionDeploy() == 1;
    equip.visible = GameData::player_pvp.chkEquip(hero.hero_id);
}

void CSlotHero::pick()
{
    if (!GetValid() || !picked) return;
    // Both tutorial checks must pass, otherwise the tap neither selects the card nor reaches the
    // callback.
    if (!TutorialLogic::chkTutorial("select_pub") || !TutorialLogic::chkTutorial("train_hero")) return;
    SoundControl::play("btn_click1");
    instSelected.visible = true;
    picked(*this); // last, because the callback may select another card or rebuild the list
}

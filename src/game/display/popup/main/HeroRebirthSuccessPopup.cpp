/*
 * Presents the hero that a rebirth produced, with a sound and two animations that start over on
 * each activation. onCreated() sets up the taps and the end of the wing animation; onDeactivated()
 * then moves the player on to HeroPage, however the popup was closed.
 */
#include "game/display/popup/main/HeroRebirthSuccessPopup.h"

#include "game/common/SoundControl.h"
#include "game/data/HeroData.h"
#include "game/display/CDrovutil.h"
#include "game/display/page/Page.h"
#include "game/display/page/sub/HeroPage.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<HeroRebirthSuccessPopup> announced{{.key = "hero_rebirth_success"}};

void HeroRebirthSuccessPopup::load(const std::shared_ptr<Hero>& hero)
{
    if (hero) open<HeroRebirthSuccessPopup>(hero);
}

void HeroRebirthSuccessPopup::onCreated()
{
    instSlotBundle.SetSprite(*this);
    onTap(part("btn_ok"), "btn_click2", [this] { close(); });
    // Checked on each frame: the wing animation plays once, then stops and hides instead of
    // looping.
    instEffectWing.onFrame([this] {
        if (instEffectWing.frame() < instEffectWing.frames()) return;
        instEffectWing.stop();
        instEffectWing.visible = false;
    });
}

void HeroRebirthSuccessPopup::onActivated(std::shared_ptr<Hero> hero)
{
    SoundControl::play("rebirth");
    // The wing clip was hidden at the end of its last run, so it must be made visible again before
    // it plays.
    for (Clip* clip : {&instStage, &instEffectWing}) {
        clip->visible = true;
        clip->playFrom(1);
    }
    instSlotHeroCur.BuildOnHero(hero);
    const auto model = hero->model();
    instSlotBundle.Build(model);
    // A hero without a model gets an empty grade text and the colour of grade 0.
    text_grade.setText(model ? L::g("UI_HERO_TEXT_HERO_STATUS_GRADE", model->grade) : "");
    text_grade.setColor(CDrovutil::GetColorOnGrade(model ? model->grade : 0));
    const int id = hero->hero_id;
    const int stats[] = {HeroData::getAtk(id), HeroData::getSpeed(id), HeroData::getRange(id), HeroData::getHp(id)};
    for (std::size_t i = 0; i < text_stat.size(); ++i) text_stat[i]->setText(StringUtil::commaInt(stats[i]));
}

/// Closes the rebirth page too, because the hero on that page no longer exists.
void HeroRebirthSuccessPopup::onDeactivated()
{
    if (const auto page = Page::findPage("hero_rebirth"); page && page->shown()) page->close();
    Page::open<HeroPage>();
}

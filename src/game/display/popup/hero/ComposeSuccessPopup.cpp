/*
 * Shows a hero's enhancement as a chain of animations: the card and stats first appear one
 * enhancement lower, a star falls, and then the new card and the gains replace them. The chain
 * runs through frame callbacks registered once in onCreated: the end of a falling star calls
 * strike, and the end of instCountEffect calls reBuild. The flag moves_ spans this chain and
 * blocks the OK button, and initEffect resets clips and flag on opening as well as on closing.
 */
#include "game/display/popup/hero/ComposeSuccessPopup.h"

#include "game/common/SoundControl.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<ComposeSuccessPopup> announced{{.key = "compose_success", .width = 1280}};

void ComposeSuccessPopup::onCreated()
{
    btn_ok.onClick([this] {
        // reBuild clears the flag, so the button can't close the popup before the gains are on
        // screen.
        if (moves_) return;
        SoundControl::play("btn_click2");
        close();
        if (is_of_event_) VolatileBPopup::load(L::g("UI_POPUP_COMP_SUCCESS_TEXT_MSG_COMPOSE_SUCCESS"));
    });
    for (Clip* effect : effects)
        effect->onFrame([this, effect] {
            // A clip resting on a frame is ignored; only one that is still playing when it reaches
            // its last frame moves the chain on.
            if (effect->playing() && effect->frame() == effect->frames()) strike();
        });
    instCountEffect.onFrame([this] {
        if (instCountEffect.playing() && instCountEffect.frame() == instCountEffect.frames()) reBuild();
    });
}

void ComposeSuccessPopup::onActivated(std::shared_ptr<Hero> hero, bool is_of_event)
{
    hero_ = std::move(hero);
    is_of_event_ = is_of_event;
    initEffect();
    text_level.setText("");
    for (const auto* fields : {&text_stat, &text_stat_add})
        for (TextField* field : *fields) field->setText("");

    // Enhancements 1 to 3 have an animation. With 0 or 4, the current values are shown at once,
    // without gains, and OK works immediately.
    moves_ = hero_->enhance > 0 && hero_->enhance <= int(effects.size());
    show(moves_ ? 1 : 0);
    if (!moves_) return;
    Clip& falling = *effects[hero_->enhance - 1];
    falling.visible = true;
    falling.playFrom(1);
}

void ComposeSuccessPopup::onDeactivated()
{
    initEffect();
}

/// Returns the hero's attack, speed, range and health. `enhance_less` is the number of the hero's enhancements to leave
/// out, for comparison.
ComposeSuccessPopup::Stats ComposeSuccessPopup::statsOf(int enhance_less) const
{
    const int id = hero_->hero_id;
    return {HeroData::getAtk(id, enhance_less), HeroData::getSpeed(id, enhance_less), HeroData::getRange(id),
            HeroData::getHp(id, enhance_less)};
}

void ComposeSuccessPopup::show(int enhance_less)
{
    // The hero is shared, so the lower enhancement goes into a copy: for enhancement 2 and
    // enhance_less 1, the card is built with 1 while hero_ keeps 2.
    const auto earlier = std::make_shared<Hero>(*hero_);
    earlier->enhance -= enhance_less;
    instSlotHeroCur.BuildOnHero(earlier);
    if (const auto model = hero_->model()) {
        text_level.setText(
            L::g("UI_POPUP_COMP_SUCCESS_TEXT_MSG_HERO_GRADE", std::to_string(model->grade), model->getTypeString()));
        text_level.setColor(CDrovutil::GetColorOnGrade(model->grade));
    }
    const Stats stats = statsOf(enhance_less);
    for (std::size_t i = 0; i < stats.size(); ++i) text_stat[i]->setText(StringUtil::commaInt(stats[i]));
}

/// Called when the star for the new enhancement has fallen onto the hero's card.
void ComposeSuccessPopup::strike()
{
    const auto mark = std::size_t(hero_->enhance - 1);
    effects[mark]->visible = false;
    effects[mark]->stopAt(1);
    for (Clip* clip : {marks[mark], &instCountEffect}) {
        clip->visible = true;
        clip->playFrom(1);
    }
}

void ComposeSuccessPopup::reBuild()
{
    instCountEffect.stop();
    instSlotHeroCur.BuildOnHero(hero_);
    // Range is read without enhance_less, so both sides hold the same range and only the other
    // stats can show a gain.
    const Stats before = statsOf(1), now = statsOf(0);
    for (std::size_t i = 0; i < now.size(); ++i) text_stat_add[i]->setText(StringUtil::gain(now[i] - before[i]));
    moves_ = false;
}

void ComposeSuccessPopup::initEffect()
{
    moves_ = false;
    // Copies the pointers, so the appended clips don't end up in effects, whose size limits the
    // animated enhancements.
    std::vector<Clip*> all = effects;
    all.insert(all.end(), marks.begin(), marks.end());
    all.push_back(&instCountEffect);
    for (Clip* clip : all) {
        clip->visible = false;
        clip->stopAt(1);
    }
}

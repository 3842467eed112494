#pragma once

#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/PagePub/CBTRecruit.h"
#include "game/display/PagePub/CSlotHeroBundlePubPage.h"
#include "game/display/Simple/PubGauge.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/Slot/HeroSimpleFrame.h"
#include "game/display/page/Page.h"

/// The temple, which the code calls "pub". It offers six heroes, of whom the player can hire one. A summon replaces
/// these heroes with new ones. There are two kinds of summon, each with a gauge.
class PubPage : public Page {
public:
    using Page::Page;

    static void load(); ///< loads the featured heroes, then opens the page

    void onCreated() override;
    void onActivated() override;
    void onDeactivated() override { initEffect(); }
    void onChanged() override;
    bool isBusy() const override; ///< whether the effects of a summon are playing

private:
    void summoned(int effect);
    void startAniLoadingGet(); ///< plays the arrival of new heroes
    void startAniSub();        ///< ends the arrival of the heroes, then plays the gauge's animation
    void updatePieceCount();
    void buildEvent();
    void buildSummons();
    void buildHero();
    void initEffect();
    void unveil(int frame);
    void effectSub();
    void summonRare();

    CSlotHeroBundlePubPage& instSlotBundle = part("instSlotBundle");
    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    CUIStatsSe& instUIStats = part("instUIStats");
    CSlotSkillBundle& instSlotSkillBundle = part("instSlotSkillBundle");
    DisplayObject& instMCEmptyHero = part("instMCEmptyHero");
    TextField& text_choice = part("text_choice"); ///< says what happens if the player hires the chosen hero
    Button& btn_hire = part("btn_hire");
    Button& btn_help = part("btn_help");
    TextField& text_title = part("text_title");
    TextField& text_hero_count = part("text_hero_count");

    CBTRecruitBeginner& btn_rare = part("btn_rare");
    CBTRecruitMid& btn_mid = part("btn_mid");
    TextField& text_friend_point = part("text_friend_point");
    PubGauge& insGauge1 = part("insGauge1");
    PubGauge& insGauge2 = part("insGauge2");

    std::vector<HeroSimpleFrame*> insSimpleHero = parts<HeroSimpleFrame>("insSimpleHero", 4, 1);
    DisplayObject& instEvent = part("instEvent"); ///< shows how likely a summon brings a featured hero, in percent
    Clip& insRate0 = part("instEvent.insRate0");  ///< the hundreds
    Clip& insRate1 = part("instEvent.insRate1");
    Clip& insRate2 = part("instEvent.insRate2");
    DisplayObject& instNoEvent = part("instNoEvent");

    Clip& insEffectLoading = part("insEffectLoading");

    int effectType = 0;         ///< selects the gauge's animation after a summon, see `GaugeShow`
    bool is_summoning_ = false; ///< whether the effects of a summon are playing; the gauges are updated afterwards
    Registration summons_;
};

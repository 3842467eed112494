#pragma once

#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/PagePub/CBTRecruit.h"
#include "game/display/PagePub/CSlotHeroBundlePubPage.h"
#include "game/display/Simple/PubGauge.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/Slot/HeroSimpleFrame.h"
#include "game/display/page/Page.h"

/// The temple, where the player hires one of six heroes. There are two kinds of summon, which bring new heroes. Each
/// kind has a gauge, which is updated after the summon's effects.
class PubPage : public Page {
public:
    using Page::Page;

    static void load(); ///< loads the featured heroes, then opens the page

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    bool isBusy() const override; ///< whether the effects of a summon are playing

private:
    void summoned(int effect);
    void startAniLoadingGet(); ///< plays the arrival of new heroes
    void startAniSub();        ///< ends the arrival and plays the gauge's effect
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
    DisplayObject& instEvent = part("instEvent"); ///< the temple's event; contains the two digits of its rate
    Clip& insRate1 = part("instEvent.insRate1");
    Clip& insRate2 = part("instEvent.insRate2");
    DisplayObject& instNoEvent = part("instNoEvent");

    Clip& insEffectLoading = part("insEffectLoading");

    int effectType = 0;         ///< how the last summon has changed its gauge: 5 or 15 raised it, 10 or 20 completed it
    bool is_summoning_ = false; ///< whether the effects of a summon are playing; the gauges are updated afterwards
    Registration summons_;
};

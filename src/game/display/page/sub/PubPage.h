#pragma once

#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/PagePub/CBTRecruit.h"
#include "game/display/PagePub/CSlotHeroBundlePubPage.h"
#include "game/display/Simple/PubGauge.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/Slot/HeroSimpleFrame.h"
#include "game/display/page/Page.h"

/// The temple: six heroes offer their service, two kinds of summons bring others. Each summon fills a gauge, which
/// moves when the summon's show is over.
class PubPage : public Page {
public:
    using Page::Page;

    static void load(); ///< with who is featured now

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    bool isBusy() const override; ///< heroes arrive

private:
    void summoned(int effect);
    void startAniLoadingGet(); ///< new heroes arrive
    void startAniSub();        ///< the gauge alone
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
    TextField& text_choice = part("text_choice"); ///< that one of them joins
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
    DisplayObject& instEvent = part("instEvent"); ///< its rate, in two digits
    Clip& insRate1 = part("instEvent.insRate1");
    Clip& insRate2 = part("instEvent.insRate2");
    DisplayObject& instNoEvent = part("instNoEvent");

    Clip& insEffectLoading = part("insEffectLoading");

    int effectType = 0;         ///< what the last summon has done to its gauge: 5 or 15 filled, 10 or 20 completed it
    bool is_summoning_ = false; ///< its effects play: the gauges move when they are over
    Registration summons_;
};

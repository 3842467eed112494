#pragma once

#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/PageHero/CSlotHeroBundleHeroPage.h"
#include "game/display/PageTrain/CTrainKind.h"
#include "game/display/Simple/CBTRemoveCoolTime.h"
#include "game/display/Simple/OneShot.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/page/Page.h"
#include "game/logic/HeroLogic.h"
#include "platform/Clock.h"

/// The training ground. Heroes gain experience over time in one of three kinds of training, or immediately from books.
/// The player uses single books, or starts a series that goes on until the player stops it. Sometimes, the player has
/// to wait for a cooldown before the next book.
class TrainPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    /// Without `hero_id`, chooses the first hero, or the second one during the tutorial's lesson.
    void onActivated(std::optional<int> hero_id);
    void onChanged() override;
    void onDeactivated() override;
    bool isBusy() const override { return instFxExpUp.visible || instFxExpLevelUp.visible; }

    const std::shared_ptr<Hero>& GetCurSelectHero() const { return hero_; } ///< returns the chosen hero, or null

private:
    void BeginFxExpUp(const Learnt& learnt);
    void BeginFxRemoveCoolTime();
    void BeginEffectAutoExp(const Learnt& learnt, bool cooldown_ended);
    void trainAuto(); ///< uses one book and, after a pause, the next one
    void restartTrainAuto();
    void StopAutoImmediateTrain();
    void BuildActivated();
    void BuildPageCurSelectHero(const std::shared_ptr<Hero>& hero);
    void BuildPageCurStateTrain();
    void BuildTitleDesc();
    void BuildCoolTime();
    void BuildAuto();
    void changeOrder();
    void train(int type) const;
    void stopTraining() const;
    void StartAutoImmediateTrain();
    void playLearnt(const Learnt& learnt);

    TextField& text_hero_count = part("text_hero_count");
    TextField& text_train = part("text_train");
    TextField& text_desc = part("text_desc");
    TextField& text_coin_money = part("text_coin_money");
    TextField& text_ticket_money = part("text_ticket_money");
    TextField& text_train_money = part("text_train_money");
    TextField& text_static_train5 = part("text_static_train5"); ///< experience that a book gives to the chosen hero

    Button& btn_sort = part("btn_sort");
    CSlotHeroBundleHeroPage& instSlotBundle = part("instSlotBundle");
    Clip& instStage = part("instStage");
    CSlotHeroCur& instSlotHeroCur = part("instStage.instSlotHeroCur");
    CUIStats& instUIStats = part("instUIStats");
    CSlotSkillBundle& instSlotSkillBundle = part("instSlotSkillBundle");

    std::vector<CTrainKind*> instKinds = parts<CTrainKind>("instKind_", 3, 1);
    Button& btn_train_immediate_1 = part("btn_train_immediate_1");
    Button& btn_train_immediate_0 = part("btn_train_immediate_0");
    Button& btn_train_immediate_0_stop = part("btn_train_immediate_0_stop");
    DisplayObject& insetAutoCover = part("insetAutoCover");
    DisplayObject& instAutoShade = part("instAutoShade");
    CBTRemoveCoolTime& btn_remove_cooltime = part("btn_remove_cooltime");
    TextField& text_remain_time = part("text_remain_time"); ///< shown while `btn_remove_cooltime` is hidden

    OneShot& instFxExpUp = part("instFxExpUp");
    OneShot& instFxExpLevelUp = part("instFxExpLevelUp");
    OneShot& instFxRemoveCoolTime = part("instFxRemoveCoolTime");

    std::shared_ptr<Hero> hero_;
    int idx_sort = 0;
    bool autoState = false;
    Clock::Timer next_auto_; ///< calls `trainAuto()` again after a pause
    Registration learnt_, cooldown_ended_;
    Registration trainings_, ///< countdowns of the heroes' trainings
        rest_;               ///< countdown until the player can train heroes with books again
};

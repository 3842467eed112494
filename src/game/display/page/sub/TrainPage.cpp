/*
 * Lets the player choose a hero and train it, over time or with books, and shows the results.
 * Every choice of a hero goes through `BuildPageCurSelectHero()`, which sets `hero_`, the hero
 * that the button handlers act on. Requests go to `HeroLogic`, and its signals start the effects.
 * A series of books is a loop: `trainAuto()` sends a request, the answer calls
 * `restartTrainAuto()`, and its timer calls `trainAuto()` again while `autoState` is set.
 */
#include "game/display/page/sub/TrainPage.h"

#include "game/Config.h"
#include "game/common/SoundControl.h"
#include "game/control/HeroTrainManager.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/popup/hero/HeroDetailPopup.h"
#include "game/display/popup/main/AdvanceTowerPopup.h"
#include "game/display/popup/main/DecidePopup.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Stage.h"

const Announce<TrainPage> announced{
    {.key = "train", .level = 2, .back_to = "frame", .tracked_as = "훈련 화면", .tracked_twice = true}};

namespace {

constexpr int auto_pause = 55; ///< frames between two automatic trainings

/// Text keys of the sort orders. The index is the `mode` of `HeroData::getHeroListWithTrainIdx()`.
constexpr const char* orders[] = {"UI_TRAIN_PAGE_TEXT_SORT_TRAIN", "UI_HERO_PAGE_TEXT_SORT_GRADE",
                                  "UI_HERO_PAGE_TEXT_SORT_ATTACK", "UI_HERO_PAGE_TEXT_SORT_LEVEL"};

std::string owned(const char* item_key)
{
    return CDrovutil::ConvertTenThousand(ItemData::getItemCountByKey(item_key));
}

} // namespace

void TrainPage::onCreated()
{
    instSlotSkillBundle.SetSprite(*this);
    instSlotBundle.chosen = [this](const std::shared_ptr<Hero>& hero) { BuildPageCurSelectHero(hero); };

    // Types count from 1, as do the names of the parts, while the vector counts from 0.
    for (int type = 1; type <= int(instKinds.size()); ++type) {
        CTrainKind& kind = *instKinds[type - 1];
        kind.Create(type);
        onTap(kind.btn_train, "btn_click1", [this, type] { train(type); });
        onTap(kind.btn_train_ing, "btn_click1", [this] { stopTraining(); });
        onTap(kind.btn_train_complete, "btn_click1", [this] { HeroLogic::trainComplete(hero_->hero_id); });
    }
    onTap(btn_train_immediate_1, "btn_click1", "train_instant",
          [this] { HeroLogic::trainInstantCheck(hero_->hero_id); });
    onTap(btn_train_immediate_0, "btn_click1", "train_auto", [this] { StartAutoImmediateTrain(); });
    onTap(btn_train_immediate_0_stop, "btn_click1", [this] { StopAutoImmediateTrain(); });
    insetAutoCover.onClick([this] { StopAutoImmediateTrain(); });
    onTap(btn_remove_cooltime.btn, "btn_click1", &HeroLogic::trainAccelerateCheck);
    onTap(part("btn_advance"), "btn_click1", "tower_upgrade", [this] {
        // The button stays enabled without a hero, unlike those for books, so the handler tests
        // for one itself.
        if (hero_) Popup::open<AdvanceTowerPopup>(hero_);
    });
    onTap(instSlotHeroCur, "btn_click1", "select_hero",
          [this] { HeroDetailPopup::load(instSlotHeroCur.getHeroModel()); });
    onTap(btn_sort, "btn_click1", "btn_sort", [this] { changeOrder(); });

    learnt_ = HeroLogic::has_learnt.watch([this](const Learnt& learnt) { BeginFxExpUp(learnt); });
    cooldown_ended_ = HeroLogic::cooldown_ended.watch({this, &TrainPage::BeginFxRemoveCoolTime});
    trainings_ = HeroTrainManager::getManager().watch({this, &TrainPage::BuildPageCurStateTrain});
}

void TrainPage::onActivated(std::optional<int> hero_id)
{
    for (OneShot* effect : {&instFxExpUp, &instFxExpLevelUp, &instFxRemoveCoolTime}) effect->hide();
    // The last frame shows the stage as it is after the animation of a new level, which
    // `playLearnt()` plays from frame 1.
    instStage.stopAt(instStage.frames());
    StopAutoImmediateTrain();
    instSlotBundle.CleanPage();
    BuildActivated();
    const auto second =
        !GameData::tutorialIsOver() && TutorialLogic::type == "train" ? instSlotBundle.FindHero(1) : nullptr;
    const auto wanted = hero_id ? HeroData::getHero(*hero_id) : second;
    if (wanted) instSlotBundle.ShowPageOf(wanted);
    // If `hero_id` belongs to no hero, `wanted` is null and the first hero is chosen, as it is
    // without an id.
    BuildPageCurSelectHero(wanted ? wanted : instSlotBundle.FindHero(0));
}

void TrainPage::onDeactivated()
{
    StopAutoImmediateTrain();
    // The next visit starts with the first sort order again.
    idx_sort = 0;
}

void TrainPage::onChanged()
{
    // Compares the objects, not only the ids: the choice is kept only if `hero_` is the very
    // object that `HeroData` holds now.
    const bool is_here = hero_ && HeroData::getHero(hero_->hero_id) == hero_;
    if (!is_here) { // the shown hero was dismissed on another device
        StopAutoImmediateTrain();
        instSlotBundle.CleanPage();
    }
    BuildActivated();
    BuildPageCurSelectHero(is_here ? hero_ : instSlotBundle.FindHero(0));
}

void TrainPage::BuildActivated()
{
    // `idx_sort` selects both the order of the list and the button's label, so the two can't
    // disagree.
    const auto heroes = HeroData::getHeroListWithTrainIdx(idx_sort);
    const auto vip = GameData::getVip();
    btn_sort.setLabel(L::g(orders[idx_sort]));
    text_hero_count.setText(std::to_string(heroes.size()) + "/" + std::to_string(vip ? vip->hero_max : 0));
    instSlotBundle.Build(heroes);
    BuildTitleDesc();
    BuildCoolTime();
    rest_ = GameData::player_hero.trainup_remain.watch({this, &TrainPage::BuildCoolTime});
}

// Redraws all that depends on the chosen hero. Null is allowed: it clears the text about books and
// disables the buttons that use them.
void TrainPage::BuildPageCurSelectHero(const std::shared_ptr<Hero>& hero)
{
    hero_ = hero;
    const auto model = hero ? hero->model() : nullptr;
    instSlotBundle.DisplaySelected(hero);
    instSlotHeroCur.BuildOnHero(hero);
    instUIStats.BuildOn(model);
    const int exp = hero ? HeroData::expOfBooks(*hero, 1) : 0;
    text_static_train5.setText(exp > 0 ? L::g("UI_TEXT_BOOK_EXPERIENCE", exp) : "");
    instSlotSkillBundle.Build(model);
    for (Button* needs_hero : {&btn_train_immediate_1, &btn_train_immediate_0}) needs_hero->enable(hero != nullptr);
    BuildPageCurStateTrain();
}

void TrainPage::BuildPageCurStateTrain()
{
    // `BuildOn()` gets a hero by reference, so a default one stands in when none is chosen.
    for (CTrainKind* kind : instKinds) kind->BuildOn(hero_ ? *hero_ : Hero());
}

/// Shows the number of heroes in training, and the player's silver, tickets and books.
void TrainPage::BuildTitleDesc()
{
    const auto vip = GameData::getVip();
    text_desc.setText(vip ? vip->train_view_msg : "");
    text_train.setText(L::g("UI_TRAIN_TEXT_STATIC_TRAINING") + " " + std::to_string(GameData::player->count_train) +
                       "/" + std::to_string(vip ? vip->train_max : 0));
    text_coin_money.setText(CDrovutil::ConvertTenThousand(GameData::player->gold));
    text_ticket_money.setText(owned(Config::SPECIAL_TRAIN_TICKET_ITEM_KEY));
    text_train_money.setText(owned(Config::TRAIN_INSTANT_ITEM_KEY));
}

void TrainPage::BuildCoolTime()
{
    const PlayerHero& trainers = GameData::player_hero;
    btn_remove_cooltime.visible = trainers.trainersRest();
    // Shows only the part of the cooldown beyond `rest_allowed`, since books can be used again
    // once the rest is down to that. The result matters only while the button is visible.
    btn_remove_cooltime.SetText(trainers.trainup_remain.count - PlayerHero::rest_allowed);
    text_remain_time.visible = !btn_remove_cooltime.visible;
    text_remain_time.setText(L::g("UI_TRAIN_PAGE_TEXT_NO_REST"));
}

void TrainPage::changeOrder()
{
    // Goes through the four orders in a circle: 0, 1, 2, 3, then 0. `onChanged()` rebuilds the
    // list and keeps the chosen hero.
    idx_sort = (idx_sort + 1) % int(std::size(orders));
    onChanged();
}

void TrainPage::train(int type) const
{
    if (!TutorialLogic::mayTap("train" + std::to_string(type))) return;
    const auto kind = HeroData::getTrain(type);
    // The dialog's callback holds the id of the hero in question, so the answer doesn't depend on
    // which hero is chosen by then.
    DecidePopup::load(L::g("UI_TRAIN_TEXT_DECIDE_POPUP_TRAIN_MSG1", CDrovutil::ConvertTimeString(kind->total_time),
                           kind->getTotalExp()),
                      [type, hero_id = hero_->hero_id] {
                          if (type == Hero::SpecialTraining)
                              HeroLogic::trainSpecialCheck(hero_id);
                          else
                              HeroLogic::train(hero_id, type);
                      });
}

void TrainPage::stopTraining() const
{
    const auto kind = HeroData::getTrain(hero_->train_type);
    if (!kind) return; // the training has ended while the player was pressing the button
    // Counts the time already trained: with 3600 seconds in total and 900 left, the question names
    // the experience for 2700 seconds.
    const int learnt = kind->getExp(kind->total_time - hero_->train_remain);
    DecidePopup::load(L::g("UI_TRAIN_TEXT_DECIDE_POPUP_TRAIN_STOP_MSG1", learnt),
                      [hero_id = hero_->hero_id] { HeroLogic::trainStop(hero_id); });
}

void TrainPage::StartAutoImmediateTrain()
{
    autoState = true;
    BuildAuto();
    trainAuto();
}

// Sends one request of the series. The first callback plays the effect and plans the next book;
// the second one ends the series.
void TrainPage::trainAuto()
{
    const auto learnt = [this, hero = hero_](const Learnt& learnt, bool cooldown_ended) {
        // The answer may arrive after the player has left the page or chosen another hero. The
        // effect would then show a gain beside the wrong hero, so it is left out.
        if (shown() && hero == hero_) BeginEffectAutoExp(learnt, cooldown_ended);
        // Must run even without the effect, or the series would stop with `autoState` still set.
        restartTrainAuto();
    };
    HeroLogic::trainInstantAuto(hero_->hero_id, whileAlive(learnt), whileAlive([this] { StopAutoImmediateTrain(); }));
}

void TrainPage::StopAutoImmediateTrain()
{
    autoState = false;
    // Without this, a book that is already planned would still be used after the stop. A request
    // that has been sent is not cancelled here, but its answer finds `autoState` false and plans
    // nothing.
    next_auto_.cancel();
    BuildAuto();
}

void TrainPage::restartTrainAuto()
{
    if (!autoState) return;
    // Converts frames to milliseconds: at 50 frames per second, 55 frames would be 1100. The pause
    // starts at the answer, so a slow reply delays the next book and requests don't pile up.
    next_auto_ = Clock::after(auto_pause * 1000.0 / Stage::frames_per_second, [this] { trainAuto(); });
}

void TrainPage::BuildAuto()
{
    insetAutoCover.visible = instAutoShade.visible = btn_train_immediate_0_stop.visible = autoState;
}

void TrainPage::BeginFxExpUp(const Learnt& learnt)
{
    SoundControl::play(learnt.level > 0 ? "success" : "get_some");
    playLearnt(learnt);
}

// In a series, the sound plays only with a book that ends the cooldown; the other books show their
// gain silently.
void TrainPage::BeginEffectAutoExp(const Learnt& learnt, bool cooldown_ended)
{
    if (cooldown_ended) {
        SoundControl::play(learnt.level > 0 ? "success" : "get_some");
        BeginFxRemoveCoolTime();
    }
    playLearnt(learnt);
}

void TrainPage::BeginFxRemoveCoolTime()
{
    instFxRemoveCoolTime.start();
}

void TrainPage::playLearnt(const Learnt& learnt)
{
    // Both effects are hidden first, because the new gain may need the other one, and the old one
    // would stay beside it.
    instFxExpUp.hide();
    instFxExpLevelUp.hide();
    // Without a new level, only the experience is shown, and the stage isn't animated.
    if (learnt.level <= 0) {
        instFxExpUp.part<TextField>("plate.text_exp").setText("+" + StringUtil::commaInt(learnt.exp));
        return instFxExpUp.start();
    }
    instFxExpLevelUp.part<TextField>("plate.text_level").setText(L::g("UI_TEXT_LEVEL", learnt.level));
    // The layout needs one `instGain_` part for each entry of `learnt.stats`. Entries that didn't
    // grow are hidden below.
    const auto gains = instFxExpLevelUp.parts<Clip>("instGain_", int(learnt.stats.size()));
    for (std::size_t i = 0; i < gains.size(); ++i) {
        gains[i]->visible = learnt.stats[i] > 0;
        gains[i]->part<TextField>("text_gain").setText("+" + StringUtil::commaInt(learnt.stats[i]));
    }
    instFxExpLevelUp.start();
    instStage.playFrom(1);
}

// The part of `HeroLogic` about training.

#include "game/Config.h"
#include "game/Ui.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Hero.h"
#include "game/data/model/ItemModel.h"
#include "game/logic/Action.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"

UpdaterOf<Learnt> HeroLogic::has_learnt;
Updater HeroLogic::cooldown_ended;

namespace {

/// Returns the hero's total experience, level and stats.
Learnt stateOf(int hero_id)
{
    const auto hero = HeroData::getHero(hero_id);
    if (!hero) return {};
    return {hero->exp,
            hero->level,
            {HeroData::getAtk(hero_id), HeroData::getSpeed(hero_id), HeroData::getRange(hero_id),
             HeroData::getHp(hero_id)}};
}

/// Returns how training has changed the hero since `before`, an earlier result of `stateOf()`.
Learnt learntSince(const Learnt& before, int hero_id)
{
    Learnt learnt = stateOf(hero_id);
    learnt.exp -= before.exp;
    if (learnt.level == before.level) learnt.level = 0;
    for (std::size_t i = 0; i < before.stats.size(); ++i) learnt.stats[i] -= before.stats[i];
    return learnt;
}

/// Sends the action that ends a training, then reports how the training has changed the hero.
void learn(Action action, int hero_id)
{
    const auto before = action.stateBefore([=] { return stateOf(hero_id); });
    action.send([=] { HeroLogic::has_learnt.update(learntSince(*before, hero_id)); });
}

Action instant(const char* path, int hero_id, const PaidItems& books)
{
    return Action(path).with("hero_id", hero_id).with("count", 1).with("cash", books).quest("TrainInstantCount");
}

} // namespace

void HeroLogic::train(int hero_id, int type, const PaidItems& books)
{
    Action("hero/train/doTrain")
        .with("hero_id", hero_id)
        .with("type", type)
        .with("cash", books)
        .quest("HeroTrainCount")
        .send([] { ui().toast(L::g("UI_HERO_LOGIC_TEXT_TOAST_TRAIN_START")); });
}

void HeroLogic::trainSpecialCheck(int hero_id)
{
    ItemLogic::useOrBuy(Config::SPECIAL_TRAIN_TICKET_ITEM_KEY, 1,
                        [=](const PaidItems& books) { train(hero_id, Hero::SpecialTraining, books); });
}

void HeroLogic::trainStop(int hero_id)
{
    Action action("hero/train/doTrainStop");
    const auto before = action.stateBefore([=] { return stateOf(hero_id); });
    action.with("hero_id", hero_id).send([=] {
        const Learnt learnt = learntSince(*before, hero_id);
        ui().toast(L::g("UI_HERO_LOGIC_TEXT_TOAST_TRAIN_STOP"));
        if (learnt.exp != 0) has_learnt.update(learnt);
    });
}

void HeroLogic::trainComplete(int hero_id)
{
    learn(Action("hero/train/doTrainComplete").with("hero_id", hero_id), hero_id);
}

void HeroLogic::trainInstantCheck(int hero_id)
{
    const auto book = ItemData::getItemModelByKey(Config::TRAIN_INSTANT_ITEM_KEY);
    const bool is_sold = book && book->shop_type > 0;
    // Don't offer to buy a missing book during the tutorial, or if the shop doesn't sell books.
    if (!GameData::tutorialIsOver() || !is_sold) return trainInstant(hero_id);
    ItemLogic::useOrBuy(Config::TRAIN_INSTANT_ITEM_KEY, 1,
                        [=](const PaidItems& books) { trainInstant(hero_id, books); });
}

void HeroLogic::trainInstant(int hero_id, const PaidItems& books)
{
    learn(instant("hero/train/doTrainInstant", hero_id, books), hero_id);
}

/// Trains a hero once, as one step of the automatic training. During the cooldown after another training, the
/// server uses up one of the player's hourglasses.
void HeroLogic::trainInstantAuto(int hero_id, Then<const Learnt&, bool> learnt, Then<> refused)
{
    Action action = instant("hero/train/doTrainInstantAuto", hero_id, {});
    const auto before = action.stateBefore([=] { return stateOf(hero_id); });
    const auto finish = [=](bool is_cooldown_over) { learnt(learntSince(*before, hero_id), is_cooldown_over); };
    const auto loaded = [finish](const Answer& answer) {
        const auto hourglass = ItemData::getItemModelByKey(Config::COOL_INIT_ITEM_KEY);
        const auto used = answer.child("item_list").children("item");
        const bool is_cooldown_over = std::any_of(used.begin(), used.end(), [&](const Element& item) {
            return hourglass && item.integer("item_id") == hourglass->id;
        });
        finish(is_cooldown_over);
    };
    action
        .withoutCover() // so that the player can stop the series at any time
        .unlessAsked()  // if the player starts a series again, the answer to the first request continues it
        .whenRefused(std::move(refused))
        .whenDoneUnheard([finish](const Belongings&) { finish(false); })
        .send(loaded);
}

void HeroLogic::trainAccelerateCheck()
{
    ItemLogic::useOrBuy(Config::COOL_INIT_ITEM_KEY, 1, trainAccelerate);
}

void HeroLogic::trainAccelerate(const PaidItems& hourglass)
{
    Action("hero/train/doTrainAccelerate")
        .with("cash", hourglass)
        .onlyIf([] { return GameData::player_hero.trainersRest(); }) // an automatic training may have ended the rest
        .send([] { cooldown_ended.update(); });
}

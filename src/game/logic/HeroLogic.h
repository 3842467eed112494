#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/data/PaidItems.h"
#include "lib/Then.h"
#include "lib/Updater.h"

struct Hero;

/// The effect of a training on a hero.
struct Learnt {
    int exp = 0;
    int level = 0;              ///< the new level; 0 if it hasn't changed
    std::array<int, 4> stats{}; ///< increase of attack, speed, range and health
};

/// The actions on the player's heroes.
class HeroLogic {
public:
    static void equip(int hero_id, int equip_id);
    static void unequip(int hero_id, int order); ///< `order` is the slot, from 1
    static void autoEquip(int hero_id);          ///< puts on the best unused equipment that the hero can wear
    static void unequipAll(int hero_id);
    static void fire(int hero_id); ///< removes the hero permanently

    /// Turns a hero into another one, of the next grade. `material_ids` are the heroes that the rebirth consumes, in
    /// the order of `HeroModel::rebirth_material`.
    static void rebirth(int hero_id, const std::vector<int>& material_ids,
                        Then<const std::shared_ptr<Hero>&> reborn = {});

    /// Raises the hero's tower by a level. `branch` is 1 for upgrade branch A, or 2 for upgrade branch B.
    static void upgrade(int hero_id, int branch, Then<> upgraded);

    // Training, in HeroLogicTrain.cpp
    static UpdaterOf<Learnt> has_learnt; ///< called after a training, except an automatic one
    static Updater cooldown_ended;       ///< called after the player has used an hourglass to train again at once
    static void train(int hero_id, int type, const PaidItems& books = {});
    static void trainSpecialCheck(int hero_id); ///< begins a special training; offers to buy a missing book
    static void trainStop(int hero_id);
    static void trainComplete(int hero_id);
    static void trainInstantCheck(int hero_id); ///< trains a hero immediately; offers to buy a missing book
    static void trainInstant(int hero_id, const PaidItems& books = {});
    static void trainInstantAuto(int hero_id, Then<const Learnt&, bool /* cooldown_ended */> learnt, Then<> refused);
    static void trainAccelerateCheck(); ///< ends the cooldown between trainings; offers to buy a missing hourglass
    static void trainAccelerate(const PaidItems& hourglass = {});

    // The temple, in HeroLogicPub.cpp
    /// Called after a summon. Each summon fills a gauge a little, and a full gauge brings a rare hero. The value is the
    /// server's code for the new state of the gauge. After a summon for friend points: 5, or 10 if the gauge is full.
    /// After a rare summon: 15, or 20 if the gauge is full. 0 if the answer was lost.
    static UpdaterOf<int> has_summoned;
    static void recruitFriend(); ///< summons heroes for friend points, or for free
    static void recruitRare(const PaidItems& ticket = {});
    static void recruitRecruit3Check();       ///< like `recruitRare()`, but offers to buy a missing ticket
    static void hire(int offer);              ///< `offer` is the hero's place among the offers, from 1
    static void doReqPubEventOnly();          ///< loads the heroes that the temple features
    static void doReqPubEvent(Then<> loaded); ///< like `doReqPubEventOnly()`, but with the loading cover

    static void requestHeroData(); ///< reloads the temple's offers and the cooldown between trainings
};

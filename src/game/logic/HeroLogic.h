#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/data/PaidItems.h"
#include "lib/Then.h"
#include "lib/Updater.h"

struct Hero;

/// What a training has made of a hero.
struct Learnt {
    int exp = 0;
    int level = 0;              ///< that he has reached; 0 when it is the same
    std::array<int, 4> stats{}; ///< what that adds to attack, speed, range and health
};

/// The actions on the player's heroes.
class HeroLogic {
public:
    static void equip(int hero_id, int equip_id);
    static void unequip(int hero_id, int order); ///< what it wears in that place, from 1
    static void autoEquip(int hero_id);          ///< the best that nobody wears
    static void unequipAll(int hero_id);
    static void fire(int hero_id); ///< it leaves the player for good

    /// He becomes another, of the next grade. The materials are the heroes that his kind asks for, in its order.
    static void rebirth(int hero_id, const std::vector<int>& material_ids,
                        Then<const std::shared_ptr<Hero>&> reborn = {});

    static void upgrade(int hero_id, int line, Then<> upgraded); ///< his tower of line 1 or 2, by a level

    // Training
    static UpdaterOf<Learnt> has_learnt; ///< a hero, whom the player has trained himself
    static Updater has_rested;           ///< the trainers go on
    static void train(int hero_id, int type, const PaidItems& books = {});
    static void trainSpecialCheck(int hero_id); ///< the special kind needs a book, which the player may have to buy
    static void trainStop(int hero_id);
    static void trainComplete(int hero_id);
    static void trainInstantCheck(int hero_id); ///< so does learning at once
    static void trainInstant(int hero_id, const PaidItems& books = {});
    static void trainInstantAuto(int hero_id, Then<const Learnt&, bool /* has_rested */> learnt, Then<> refused);
    static void trainAccelerateCheck(); ///< ends the trainers' rest, for an hourglass
    static void trainAccelerate(const PaidItems& hourglass = {});

    // The temple
    static UpdaterOf<int> has_summoned; ///< new heroes offer their service; what that does to the gauge
    static void recruitFriend();        ///< new offers for friend points, or a free summon
    static void recruitRare(const PaidItems& ticket = {});
    static void recruitRecruit3Check();       ///< the same for a ticket, which the player may have to buy
    static void hire(int offer);              ///< by its place, from 1
    static void doReqPubEventOnly();          ///< what the temple features
    static void doReqPubEvent(Then<> loaded); ///< the same, for who waits for it

    static void requestHeroData(); ///< at the end of the offers' countdowns
};

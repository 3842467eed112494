#pragma once

#include <vector>

#include "game/logic/PaidItems.h"

/// The actions on the player's heroes.
class HeroLogic {
public:
    static void equip(int hero_id, int equip_id);
    static void unequip(int hero_id, int order); ///< what it wears in that place, from 1
    static void autoEquip(int hero_id);          ///< the best that nobody wears
    static void unequipAll(int hero_id);
    static void fire(int hero_id); ///< it leaves the player for good

    /// He becomes another, of the next grade. The materials are the heroes that his kind asks for, in its order.
    static void rebirth(int hero_id, const std::vector<int>& material_ids);

    static void upgrade(int hero_id, int line); ///< his tower of line 1 or 2, by a level

    // Training
    static void train(int hero_id, int type, const PaidItems& books = {});
    static void trainSpecialCheck(int hero_id); ///< the special kind needs a book, which the player may have to buy
    static void trainStop(int hero_id);
    static void trainComplete(int hero_id);
    static void trainInstantCheck(int hero_id); ///< so does learning at once
    static void trainInstant(int hero_id, const PaidItems& books = {});
    static void trainInstantAuto(int hero_id);
    static void trainAccelerateCheck(); ///< ends the trainers' rest, for an hourglass
    static void trainAccelerate(const PaidItems& hourglass = {});

    // The temple
    static void recruitFriend(); ///< new offers for friend points, or a free summon
    static void recruitRare(const PaidItems& ticket = {});
    static void recruitRecruit3Check(); ///< the same for a ticket, which the player may have to buy
    static void hire(int offer);        ///< by its place, from 1
    static void doReqPubEventOnly();    ///< what the temple features
    static void doReqPubEvent();        ///< the same, and opens the temple

    static void requestHeroData(); ///< at the end of the offers' countdowns
};

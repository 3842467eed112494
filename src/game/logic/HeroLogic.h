#pragma once

/// The actions on the player's heroes.
class HeroLogic {
public:
    static void equip(int hero_id, int equip_id);
    static void unequip(int hero_id, int order); ///< what it wears in that place, from 1
    static void autoEquip(int hero_id);          ///< the best that nobody wears
    static void unequipAll(int hero_id);
    static void fire(int hero_id); ///< it leaves the player for good

    static void upgrade(int hero_id, int line); ///< his tower of line 1 or 2, by a level

    // The temple
    static void recruitFriend();           ///< new offers for friend points, or a free summon
    static void recruitRare(int cash = 0); ///< `cash`: how many missing tickets are paid in gold
    static void recruitRecruit3Check();    ///< the same for a ticket, which the player may have to buy
    static void hire(int offer);           ///< by its place, from 1
    static void doReqPubEventOnly();       ///< what the temple features
    static void doReqPubEvent();           ///< the same, and opens the temple

    static void requestHeroData(); ///< at the end of the offers' countdowns
};

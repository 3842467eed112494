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
    static void doReqPubEventOnly();            ///< what the temple features
    static void doReqPubEvent();                ///< the same, and opens the temple

    static void requestHeroData(); ///< at the end of the offers' countdowns
};

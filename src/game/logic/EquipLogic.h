#pragma once

#include <vector>

#include "lib/Then.h"

/// The actions on the player's equipment. Pieces are named by their own ids.
class EquipLogic {
public:
    static void requestRuneEntryData(Then<> loaded); ///< the squad's runes
    static void requestEquipData(); ///< the forge's state: when its page opens, and at the end of its countdowns

    /// What follows a try to raise the level.
    struct Try {
        Then<bool /* has_risen */, bool /* has_rested */> answered;
        Then<> refused;
        Then<> left; ///< for the shop, which sells what is missing
    };

    /// Tries to raise the level. A protected try uses up an item; who has none is asked to buy it.
    static void upgradeItemCheck(int equip_id, bool is_protected, Try follows = {});
    static void upgradeAuto(int equip_id, bool is_protected, Try follows); ///< one of a row of tries
    static void upgradeAccelerate(Then<> left = {});                       ///< ends the forge's rest

    /// Evolves it; the material is used up.
    static void enhance(int equip_id, int material_id, Then<bool /* has_evolved */> answered = {});

    static void imbue(int equip_id, Then<> imbued = {});
    static void imbueAccelerate();

    static void sell(int equip_id);
    static void sellMulti(const std::vector<int>& equip_ids);
};

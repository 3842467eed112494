#pragma once

#include <vector>

#include "lib/Then.h"

/// The actions on the player's equipment. `equip_id` identifies a single piece that the player owns.
class EquipLogic {
public:
    static void requestRuneEntryData(Then<> loaded); ///< loads the squad's runes
    static void requestEquipData();                  ///< loads the state of the forge

    /// Callbacks of an attempt to raise the level of a piece of equipment.
    struct Try {
        Then<bool /* has_risen */, bool /* cooldown_ended */> answered;
        Then<> refused;
        Then<> left; ///< called when the player goes to the shop to buy a missing item
    };

    /// Tries to raise the equipment's level. A protected attempt uses up a forging charm. If the player has no charm,
    /// offers to buy one.
    static void upgradeItemCheck(int equip_id, bool is_protected, Try follows = {});
    /// Tries once to raise the equipment's level, without a loading cover. For automatic upgrades, the caller repeats
    /// this call.
    static void upgradeAuto(int equip_id, bool is_protected, Try follows);
    static void upgradeAccelerate(Then<> left = {}); ///< ends the forge's cooldown

    /// Evolves equipment. Uses up another piece of equipment, `material_id`, which can bring several levels at once.
    static void enhance(int equip_id, int material_id, Then<int /* levels */> answered = {});

    static void imbue(int equip_id, Then<> imbued = {});
    static void imbueAccelerate();

    static void sell(int equip_id);
    static void sellMulti(const std::vector<int>& equip_ids);
};

#pragma once

#include <vector>

/// The actions on the player's equipment. Pieces are named by their own ids.
class EquipLogic {
public:
    static void requestRuneEntryData(); ///< opens the squad's runes
    static void requestEquipData();     ///< the forge's state: when its page opens, and at the end of its countdowns

    /// Tries to raise the level. A protected try uses up an item; who has none is asked to buy it.
    static void upgradeItemCheck(int equip_id, bool is_protected);
    static void upgradeAuto(int equip_id, bool is_protected); ///< one of a row of tries
    static void upgradeAccelerate();                          ///< ends the forge's rest

    static void enhance(int equip_id, int material_id); ///< evolves it; the material is used up

    static void imbue(int equip_id);
    static void imbueAccelerate();

    static void sell(int equip_id);
    static void sellMulti(const std::vector<int>& equip_ids);
};

#pragma once

/// The actions on the player's equipment.
class EquipLogic {
public:
    static void sell(int equip_id);

    static void requestEquipData(); ///< when the equipment page opens, and at the end of the cool-downs
};

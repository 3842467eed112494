#pragma once

/// The actions on the player's equipment.
class EquipLogic {
public:
    static void requestEquipData(); ///< when the equipment page opens, and at the end of the cool-downs
};

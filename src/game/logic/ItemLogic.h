#pragma once

/// The actions on item stacks, the shop and the draws.
class ItemLogic {
public:
    static void reqGachaPageOnly(); ///< the draws' state, unnoticed by the player
};

#pragma once

#include "game/data/bean/Player.h"

/// The player levels that unlock slots, and the event that rewards purchases.
class PlayerData {
public:
    static std::shared_ptr<PlayerCashEvent> player_cash_event;
    static void updatePlayerCashEvent(const Element& answer);

    static void initLevelModel(const Element& answer);
    static int getRuneSlotUnlockLevel(int slot); ///< -1 if no level unlocks the slot
    static int getSquadSlotUnlockLevel(int slot);
};

#pragma once

#include "game/data/PaidItems.h"

class CReward;

/// The draws. There are three kinds, from 1 to 3, and each costs a star of its own.
class GachaLogic {
public:
    static int getTicketCount(int kind);             ///< the stars that the player has
    static const CReward& getDisplayGacha(int kind); ///< the best that it may bring
    static void gachaItemCheck(int kind, int count); ///< stars that he lacks are first offered for gold
    static void gacha(int kind, int count, const PaidItems& stars = {});
};

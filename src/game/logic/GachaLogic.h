#pragma once

#include "game/data/PaidItems.h"

class CReward;

/// The lottery (gacha), in which the player pays stars for random prizes. There are three kinds of draw, from 1 to 3.
/// Each kind costs its own kind of star.
class GachaLogic {
public:
    static int getTicketCount(int kind);             ///< number of stars that the player has
    static const CReward& getDisplayGacha(int kind); ///< returns the prizes to show for a kind of draw
    static void gachaItemCheck(int kind, int count); ///< like `gacha()`, but first offers missing stars for gold
    static void gacha(int kind, int count, const PaidItems& stars = {});
};

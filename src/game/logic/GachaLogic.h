#pragma once

#include "game/data/PaidItems.h"

class CReward;

/// The gacha draws, in which the player wins random prizes. There are three kinds of draw, from 1 to 3. Each kind is
/// paid for with its own kind of star ticket.
class GachaLogic {
public:
    static int getTicketCount(int kind);             ///< number of star tickets that the player has
    static const CReward& getDisplayGacha(int kind); ///< returns the prizes that a kind of draw can bring
    static void gachaItemCheck(int kind, int count); ///< like `gacha()`, but offers to buy missing star tickets
    static void gacha(int kind, int count, const PaidItems& stars = {});
};

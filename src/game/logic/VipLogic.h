#pragma once

/// The rewards of VIP levels.
class VipLogic {
public:
    static void doGetDailyVipReward();              ///< today's, of the player's own level
    static void doGetReachVipReward(int vip_level); ///< for having reached it, once
};

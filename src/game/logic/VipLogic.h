#pragma once

/// The rewards of VIP levels.
class VipLogic {
public:
    static void doGetDailyVipReward();              ///< today's reward for the player's VIP level
    static void doGetReachVipReward(int vip_level); ///< the reward for reaching a VIP level, once
};

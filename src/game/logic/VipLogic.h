#pragma once

/// The rewards of VIP levels.
class VipLogic {
public:
    static void doGetDailyVipReward();              ///< claims today's reward for the player's VIP level
    static void doGetReachVipReward(int vip_level); ///< claims the one-time reward for reaching a VIP level
};

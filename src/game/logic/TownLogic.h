#pragma once

#include <memory>
#include <vector>

#include "game/data/PaidItems.h"
#include "lib/Then.h"
#include "lib/Updater.h"

struct AttendanceModel;

/// The actions of the town: taxes, the daily attendance, coupons.
class TownLogic {
public:
    /// Called after a tax was collected. The first value is `true` if the tax was special or higher than usual. The
    /// second value is the collected silver.
    static UpdaterOf<bool, int> tax_collected;

    static void getTaxInfo();
    static void doNormalTax();
    static void doNormalCoolInit(); ///< uses an hourglass to end the cooldown of the tax
    static void doNormalTaxCollInit(const PaidItems& hourglass = {});
    static void doRareTaxCheck();
    static void doRareTax(const PaidItems& seals = {});
    static void doSpecialTax();

    using Days = std::vector<std::shared_ptr<const AttendanceModel>>;

    /// Records that the player has played today. `rewarded` is 0 if this was already recorded, and 1 if the player now
    /// gets the day's reward.
    static void doAttendance(Then<const Days&, int /* rewarded */> attended);
    static void doReqCouponList(Then<> loaded);
    static void doReqClanWarMsgList();
    static void alarm(); ///< loads the server's messages, which are shown above the town
};

#pragma once

#include "game/logic/PaidItems.h"
#include "lib/Updater.h"

/// What the player does in the town: taxes, the daily attendance, coupons.
class TownLogic {
public:
    /// A tax was collected: whether it was a great one, and how much it brought.
    static UpdaterOf<bool, int> tax_collected;

    static void getTaxInfo();
    static void doNormalTax();
    static void doNormalCoolInit(); ///< ends the waiting time until the next normal tax
    static void doNormalTaxCollInit(const PaidItems& hourglass = {});
    static void doRareTaxCheck();
    static void doRareTax(const PaidItems& seals = {});
    static void doSpecialTax();

    static void doAttendance(bool first = false); ///< `first`: other news follow the calendar
    static void doReqCouponList();
    static void doReqClanWarMsgList();
    static void alarm(); ///< at the end of the last alarm's countdown
};

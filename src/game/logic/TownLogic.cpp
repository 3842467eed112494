/*
 * Sends the town's requests and passes their answers on. The three taxes share `collect()`, which
 * publishes the gain through `tax_collected`. Steps that cost an item run in two halves: the first
 * gives `ItemLogic::useOrBuy()` the second as its callback, and the second sends the paid items
 * along as "cash".
 */
#include "game/logic/TownLogic.h"

#include "game/Config.h"
#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/Records.h"
#include "game/data/bean/Player.h"
#include "game/data/model/EventModels.h"
#include "game/logic/Action.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"

UpdaterOf<bool, int> TownLogic::tax_collected;

namespace {

void collect(Action action, bool is_special = false)
{
    action.send([is_special](const Answer&) { // without an answer, `getGold()` would be about an earlier action
        SoundControl::play("tax");
        const int gain = GameData::player->getGold();
        const auto& tax = GameData::player_tax;
        // The comparison is strict: with a base of 100, a gain of 100 reports `false` and 101
        // reports `true`. While `player_tax` is empty, only a special tax reports `true`.
        TownLogic::tax_collected.update(is_special || (tax && gain > tax->base_tax_gold), gain);
    });
}

} // namespace

void TownLogic::getTaxInfo()
{
    Question("town/TaxInfo").send();
}

void TownLogic::doNormalTax()
{
    collect(Action("town/doNormalTax").quest("NormalTaxCount"));
}

void TownLogic::doNormalCoolInit()
{
    // The request itself is sent by `doNormalTaxCollInit()`, not here.
    ItemLogic::useOrBuy(Config::COOL_INIT_ITEM_KEY, 1, doNormalTaxCollInit);
}

void TownLogic::doNormalTaxCollInit(const PaidItems& hourglass)
{
    Action("town/doNormalTaxAccelerate").with("cash", hourglass).send([] {
        ui().toast(L::g("UI_TOWN_LOGIC_TEXT_TOAST_REMOVE_COOL"));
    });
}

void TownLogic::doRareTaxCheck()
{
    // With an item in stock no click is played here; the "tax" sound follows once `doRareTax()`
    // has its answer.
    if (ItemData::getItemCountByKey(Config::RARE_TAX_ITEM_KEY) < 1) SoundControl::play("btn_click1");
    ItemLogic::useOrBuy(Config::RARE_TAX_ITEM_KEY, 1, doRareTax);
}

void TownLogic::doRareTax(const PaidItems& seals)
{
    collect(Action("town/doRareTax").with("cash", seals));
}

void TownLogic::doSpecialTax()
{
    collect(Action("town/doSpecialTax"), true);
}

void TownLogic::doAttendance(Then<const Days&, int> attended)
{
    // The handler owns `attended`, because the answer may arrive after this method has returned.
    // The models are put into a new vector, whose pointers allow reading only.
    const auto loaded = [attended = std::move(attended)](const Answer& answer) {
        const auto days = makeList<AttendanceModel>(answer.child("attendance_list").children("attendance"));
        attended(Days(days.begin(), days.end()), answer.integer("rewarded"));
    };
    Action("town/doAttendance")
        .quest("AttendanceCount")
        .asReport()
        .storing({.only = {"player"}}) // the element "rewarded" is a number in this answer
        .send(loaded);
}

void TownLogic::doReqCouponList(Then<> loaded)
{
    Question("player/CouponList").storing({.replaces = {"coupon_list"}}).send(std::move(loaded));
}

void TownLogic::doReqClanWarMsgList()
{
    Question("model/ClanWarModelList").inBackground().send(ClanData::initMsgMap);
}

void TownLogic::alarm()
{
    Question("alarm/Alarm").inBackground().with("key", Config::MAIN_FRAME_ALARM_KEY).send();
}

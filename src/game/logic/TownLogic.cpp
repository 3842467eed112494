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

void collected(const Answer& answer, bool is_special = false)
{
    SoundControl::play("tax");
    GameData::update(answer);
    const int gain = GameData::player->getGold();
    const auto& tax = GameData::player_tax;
    TownLogic::tax_collected.update(is_special || (tax && gain > tax->base_tax_gold), gain);
}

} // namespace

void TownLogic::getTaxInfo()
{
    Question("town/TaxInfo").send();
}

void TownLogic::doNormalTax()
{
    Action("town/doNormalTax").quest("NormalTaxCount").send([](const Answer& answer) { collected(answer); });
}

void TownLogic::doNormalCoolInit()
{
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
    if (ItemData::getItemCountByKey(Config::RARE_TAX_ITEM_KEY) < 1) SoundControl::play("btn_click1");
    ItemLogic::useOrBuy(Config::RARE_TAX_ITEM_KEY, 1, doRareTax);
}

void TownLogic::doRareTax(const PaidItems& seals)
{
    Action("town/doRareTax").with("cash", seals).send([](const Answer& answer) { collected(answer); });
}

void TownLogic::doSpecialTax()
{
    Action("town/doSpecialTax").send([](const Answer& answer) { collected(answer, true); });
}

void TownLogic::doAttendance(Then<const Days&, int> attended)
{
    Action("town/doAttendance").quest("AttendanceCount").send([attended = std::move(attended)](const Answer& answer) {
        GameData::update(answer, {.only = {"player"}}); // the element "rewarded" is a number in this answer
        const auto days = makeList<AttendanceModel>(answer.child("attendance_list").children("attendance"));
        attended(Days(days.begin(), days.end()), answer.integer("rewarded"));
    });
}

void TownLogic::doReqCouponList(Then<> loaded)
{
    Question("player/CouponList").send([loaded = std::move(loaded)](const Answer& answer) {
        GameData::update(answer, {.replaces = {"coupon_list"}});
        loaded();
    });
}

void TownLogic::doReqClanWarMsgList()
{
    Question("model/ClanWarModelList").inBackground().send(ClanData::initMsgMap);
}

void TownLogic::alarm()
{
    Question("alarm/Alarm").inBackground().with("key", Config::MAIN_FRAME_ALARM_KEY).send();
}

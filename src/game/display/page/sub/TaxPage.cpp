/*
 * Draws the three taxes from `GameData::player_tax` and passes the player's taps on to
 * `TownLogic`. The buttons, the market's timer and the effect for collected money are connected
 * once, in `onCreated()`. Each activation requests the tax data and at once draws what is already
 * known, and `onChanged()` draws everything again. Between these, the countdown of the normal tax
 * redraws only its own section.
 */
#include "game/display/page/sub/TaxPage.h"

#include <algorithm>

#include "game/Config.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/TownLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/TimeUtil.h"

const Announce<TaxPage> announced{{.key = "tax", .level = 2, .back_to = "frame", .tracked_as = "징수 화면"}};

namespace {

/// The player can collect the normal tax this many seconds before its cooldown ends.
constexpr int rest_allowed = 1800;

struct State {
    const char* text;
    std::uint32_t color;
};

constexpr State collected{"UI_TAX_MESSAGE_TEXT_MSG_COMPLETE", 0x00E4FF};
constexpr State ready{"UI_VIP_MESSAGE_TEXT_MSG_CAN", 0x19F419};
// The same text as `closed`, told apart only by the color.
constexpr State resting{"UI_VIP_MESSAGE_TEXT_MSG_NO_TIME", 0x19F419};
constexpr State closed{"UI_VIP_MESSAGE_TEXT_MSG_NO_TIME", 0xFF2D2D};

void write(TextField& field, const State& state)
{
    field.setText(L::g(state.text));
    field.setColor(state.color);
}

// Shows what is left, not what is used: 3 used of 10 gives "7/10".
std::string ofAll(int used, int most)
{
    return std::to_string(most - used) + "/" + std::to_string(most);
}

/// Returns the seconds until the market's tax can be collected or, at its hours, until these end.
int untilMarketChanges(const PlayerTax& tax)
{
    constexpr double day = 24 * 3600;

    const double now = TimeUtil::currTime() / 1000;
    const double change = now < tax.special_start_date ? tax.special_start_date : tax.special_end_date;
    // The limit of one day applies before the cast, so a distant date can't overflow the int. A
    // change in 90 seconds gives 91, one in two days gives 86401, and after the end the result is
    // 0.
    return now < change ? int(std::min(change - now, day)) + 1 : 0;
}

} // namespace

void TaxPage::onCreated()
{
    onTap(normal_collect, "btn_click1", &TownLogic::doNormalTax);
    onTap(remove_cooltime.btn, "btn_click1", &TownLogic::doNormalCoolInit);
    part<Button>("instUITax_1.btn_dotax").onClick(&TownLogic::doRareTaxCheck);
    special_collect.onClick(&TownLogic::doSpecialTax);

    market_change.complete.register_(&PlayerLogic::reqTimerReset);
    collections = TownLogic::tax_collected.watch([this](bool great, int amount) { ShowDxTax(great, amount); });
}

void TaxPage::onActivated()
{
    TownLogic::getTaxInfo();
    onChanged();
}

void TaxPage::onChanged()
{
    text_money_silver.setText(StringUtil::commaInt(GameData::player->gold));
    const auto& tax = GameData::player_tax;
    if (!tax) return remove_cooltime.btn.enable(false); // until the client knows whether there is a rest
    text_acquire_tax.setText(StringUtil::commaInt(tax->base_tax_gold));
    // Registers on every change, because the countdown belongs to the current tax record, which
    // may have replaced the one watched before.
    ticks = tax->normal_remain.watch({this, &TaxPage::BuildNormal});
    BuildNormal();
    BuildRare();
    BuildSpecial();
}

void TaxPage::BuildNormal()
{
    const auto& tax = GameData::player_tax;
    // With 2400 seconds left, the tax rests and the button for the cooldown shows 600. From 1800
    // seconds down, the tax is ready although the cooldown still runs.
    const bool all_used = tax->normal_use >= tax->normal_max,
               rests = !all_used && tax->normal_remain.count > rest_allowed;
    normal_count.setText(ofAll(tax->normal_use, tax->normal_max));
    write(normal_state, all_used ? collected : rests ? resting : ready);
    normal_collect.enable(!all_used && !rests);
    remove_cooltime.btn.enable(rests);
    remove_cooltime.SetText(std::max(0, tax->normal_remain.count - rest_allowed));
}

void TaxPage::BuildRare()
{
    const auto& tax = GameData::player_tax;
    rare_count.setText(ofAll(tax->rare_use, tax->rare_max));
    rare_needs.setText(StringUtil::commaInt(tax->rare_item_cnt));
    rare_owned.setText(StringUtil::commaInt(ItemData::getItemCountByKey(Config::RARE_TAX_ITEM_KEY)));
}

void TaxPage::BuildSpecial()
{
    // `special_enable` is the index, so the order must match its values.
    constexpr State states[] = {closed, collected, ready};

    const auto& tax = GameData::player_tax;
    special_time.setText(TimeUtil::HHmm(tax->special_start_date) + "~" + TimeUtil::HHmm(tax->special_end_date));
    // A value outside 0 to 2 leaves the last valid state in place, which keeps the index below
    // within the array.
    if (tax->special_enable >= 0 && tax->special_enable <= 2) special_enable = tax->special_enable;
    write(special_state, states[special_enable]);
    special_collect.enable(special_enable == 2);
    // Set on each draw, so that after the opening it counts towards the end.
    market_change.setCount(untilMarketChanges(*tax));
}

void TaxPage::ShowDxTax(bool great, int amount)
{
    for (OneShot* earlier : {&instDxTaxNormal, &instDxTaxGreate}) earlier->hide(); // both appear in the same place
    OneShot& flash = great ? instDxTaxGreate : instDxTaxNormal;
    flash.part<TextField>("plate.text_coin_tax").setText("+" + StringUtil::commaInt(amount));
    flash.start();
}

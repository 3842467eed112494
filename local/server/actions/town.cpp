// Taxes, and the daily attendance.

#include <algorithm>
#include <cstdlib>

#include "Actions.h"
#include "Calendar.h"
#include "Mail.h"
#include "Rules.h"
#include "Tables.h"

namespace {

constexpr int minute = 60, rest = 20 * minute, rest_allowed = 30 * minute;
constexpr int royal_factor = 5, market_factor = 3;
constexpr std::size_t month_digits = 6;

/// Returns a random factor for the collected tax: 3 in one of six cases, otherwise 1.
int luck()
{
    return Rules::random(6) == 0 ? 3 : 1;
}

/// Adds the town's tax, multiplied by `factor`, to the player's silver (the field `gold`).
void collect(const Turn& turn, int factor)
{
    turn.the("player")["gold"] += turn.the("player_tax")["base_tax_gold"] * factor;
}

/// Returns how many fields of the attendance board are stamped. `attendance` begins with the month: "2026124" means
/// that the fourth field was stamped in December 2026.
int daysAttended(const Record& player)
{
    const std::string text = player["attendance"].text();
    return text.size() > month_digits ? std::atoi(text.c_str() + month_digits) : 0;
}

const Actions town{
    {"town/TaxInfo", Actions::Question, [](Turn& turn) { turn.answer(turn.the("player_tax")); }},
    {"town/doNormalTax",
     [](Turn& turn) {
         const Record tax = turn.the("player_tax");
         turn.need(tax["normal_use"] < tax["normal_max"], "max_normal_tax");
         turn.need(tax["normal_remain"].isOver(rest_allowed), "normal_tax_in_delay");
         tax["normal_use"] += 1;
         tax["normal_remain"].countDown(std::max(0, int(tax["normal_remain"])) + rest);
         collect(turn, luck());
         turn.count("NormalTaxCount");
         turn.answer(tax);
     }},
    {"town/doNormalTaxAccelerate",
     [](Turn& turn) {
         const Record tax = turn.the("player_tax");
         if (!tax["normal_remain"].isOver(rest_allowed)) { // a request can arrive late, when the rest is over
             turn.pay("Accelerate");
             tax["normal_remain"] = -1;
         }
         turn.answer(tax);
     }},
    {"town/doRareTax",
     [](Turn& turn) {
         const Record tax = turn.the("player_tax");
         turn.need(tax["rare_use"] < tax["rare_max"], "max_rare_tax");
         turn.pay("RareTax", tax["rare_item_cnt"]);
         tax["rare_use"] += 1;
         collect(turn, royal_factor);
         turn.answer(tax);
     }},
    {"town/doAttendance", Actions::DailyReward,
     [](Turn& turn) {
         const Record player = turn.the("player");
         const Records& board = Tables::rows("attendance");
         const bool is_new = player["can_attendance"] > 0;
         if (is_new) {
             const int day = daysAttended(player) % int(board.size()) + 1;
             player["attendance"] = std::to_string(Calendar::month()) + std::to_string(day);
             player["can_attendance"] = 0;
             Mail::send(turn.world, "Daily reward |", "Thank you for coming today! |", board[day - 1]["reward"].text());
             turn.count("AttendanceCount");
         }
         turn.answer("attendance_list", board);
         turn.answer("rewarded", is_new);
     }},
    {"town/doSpecialTax",
     [](Turn& turn) {
         const Record tax = turn.the("player_tax");
         turn.need(tax["special_enable"] == 2, "no_special_cond");
         tax["special_enable"] = 1;
         collect(turn, market_factor);
         turn.answer(tax);
     }},
    {"alarm/Alarm", Actions::Question, // the local server has no announcements
     [](Turn& turn) {
         constexpr int ask_again = 3600;
         auto base = turn.answer().add("alarm").add("base");
         base.set("available", 0);
         base.set("pool_time", ask_again);
     }},
};

} // namespace

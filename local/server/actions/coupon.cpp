// Coupons. Their codes and gifts are in world/coupons.xml.

#include <algorithm>

#include "Actions.h"
#include "Tables.h"

namespace {

std::string written(std::string code)
{
    constexpr const char* blanks = " \t\r\n";
    // For an empty or blank input, `find_first_not_of` returns npos, for which `erase` would
    // throw. The minimum turns it into the size, so nothing is left. In the next line, npos + 1
    // wraps around to 0, which is fine for an empty string.
    code.erase(0, std::min(code.find_first_not_of(blanks), code.size()));
    code.erase(code.find_last_not_of(blanks) + 1);
    std::transform(code.begin(), code.end(), code.begin(),
                   [](unsigned char letter) { return char(std::toupper(letter)); });
    return code;
}

const Actions coupons{
    {"player/CouponList", Actions::Question, [](Turn& turn) { turn.answer("coupon_list", {}); }},
    {"player/doCouponEvent",
     [](Turn& turn) {
         const std::string code = written(turn.text("number"));
         const Record coupon = Tables::find("coupons", "code", code);
         turn.need(bool(coupon), "invalid_coupon_number");
         turn.need(!turn.world.find("used_coupon", "code", code), "already_get_coupon_number");
         // Stores the trimmed code in upper case, so that " ab1 " and "AB1" count as the same
         // coupon.
         turn.world.add("used_coupon")["code"] = code;
         turn.give(coupon["reward"].text());
         turn.answer(Record(coupon.node().child("message")));
     }},
};

} // namespace

/*
 * Turns times, amounts, grades and hero types into texts, colours and numbers for display, and
 * picks the first object out of a reward. The functions keep no state between calls. Grades and
 * hero types count from 1 while their tables start at 0, so lookups shift by one and check the
 * range first.
 */
#include "game/display/CDrovutil.h"

#include <algorithm>
#include <array>

#include "game/data/CReward.h"
#include "lib/L.h"
#include "lib/NumUtil.h"
#include "lib/StringUtil.h"
#include "platform/TimeUtil.h"

namespace {

struct GradeColor {
    unsigned color;
    const char* html;
};

constexpr std::array<GradeColor, 6> grades = {{{0xffffff, "#ffffff"},
                                               {0x19f419, "#19f419"},
                                               {0x00e4ff, "#00e4ff"},
                                               {0xff0808, "#ff0808"},
                                               {0xffe400, "#ffe400"},
                                               {0xff6c00, "#ff6c00"}}};

// The order defines the numbers, from 1 for "Heaven" to 4 for "Dark", in both directions of the
// conversion.
constexpr std::array hero_types = {"Heaven", "Nature", "Mortal", "Dark"};

// Returns null for a grade outside the table, so that each caller picks its own fallback.
const GradeColor* gradeColor(int grade)
{
    return grade >= 1 && grade <= int(grades.size()) ? &grades[grade - 1] : nullptr;
}

} // namespace

std::string CDrovutil::ConvertTimeString(int seconds)
{
    // Hours are not wrapped at a day: 90000 seconds gives 25:00:00.
    return NumUtil::TwoDigitInt(seconds / 3600) + ":" + ConvertTimeMinSecString(seconds);
}

std::string CDrovutil::ConvertTimeMinSecString(int seconds)
{
    return NumUtil::TwoDigitInt(seconds % 3600 / 60) + ":" + NumUtil::TwoDigitInt(seconds % 60);
}

std::string CDrovutil::ConvertAgeString(double moment)
{
    constexpr double minute = 60, hour = 60 * minute, day = 24 * hour, month = 30 * day;

    // `moment` is in seconds, while the clock is divided by 1000 to match it.
    const double age = TimeUtil::currTime() / 1000 - moment;
    if (age > month) return TimeUtil::yyyyMMdd(moment);
    // The largest unit must come first, since the first one exceeded wins: 7300 seconds gives 2
    // hours, not 121 minutes. An age of exactly 60 seconds still gets the text for seconds, as
    // does a moment in the future.
    for (const auto& [unit, key] : {std::pair{day, "UI_POPUP_GUILD_MEMBER_TEXT_MSG_BEFORE_DAY"},
                                    {hour, "UI_POPUP_GUILD_MEMBER_TEXT_MSG_BEFORE_HOUR"},
                                    {minute, "UI_POPUP_GUILD_MEMBER_TEXT_MSG_BEFORE_MINUTE"}})
        if (age > unit) return L::g(key, int(age / unit));
    return L::g("UI_POPUP_GUILD_MEMBER_TEXT_MSG_BEFORE_SEC");
}

std::string CDrovutil::ConvertTenThousand(std::int64_t amount)
{
    // The division drops the remainder, so 1999 gives 1K.
    const std::int64_t thousands = amount / 1000;
    return thousands > 0 ? StringUtil::commaInt(thousands) + "K" : std::to_string(amount % 1000);
}

std::string CDrovutil::lookOnGrade(const std::string& frame, int grade)
{
    constexpr int grades = 6;
    return frame + "-" + std::to_string(std::clamp(grade, 1, grades));
}

unsigned CDrovutil::GetColorOnGrade(int grade)
{
    const auto* color = gradeColor(grade);
    // An unknown grade gives 0, which is black, whereas the HTML variant falls back to white.
    return color ? color->color : 0;
}

std::string CDrovutil::GetColorOnGradeHtml(int grade)
{
    const auto* color = gradeColor(grade);
    return color ? color->html : "#ffffff";
}

int CDrovutil::GetFrameIndexOnJob(const std::string& hero_type)
{
    for (std::size_t i = 0; i < hero_types.size(); ++i)
        if (hero_type == hero_types[i]) return int(i) + 1;
    // 0 stands for an unknown type. `GetJobEnumString()` doesn't reverse it, as it returns
    // "Heaven" for numbers out of range.
    return 0;
}

std::string CDrovutil::GetJobEnumString(int type)
{
    return hero_types[type >= 1 && type <= int(hero_types.size()) ? std::size_t(type - 1) : 0];
}

std::shared_ptr<RewardObject> CDrovutil::GetObjectFromReward(const CReward* reward)
{
    return reward && !reward->reward_list.empty() ? reward->reward_list.front() : nullptr;
}

std::shared_ptr<RewardObject> CDrovutil::GetObjectWithCode(const std::string& code)
{
    CReward reward;
    reward.MakeDataWithCode(code);
    // The returned shared pointer keeps the object alive after the local reward is gone.
    return GetObjectFromReward(&reward);
}

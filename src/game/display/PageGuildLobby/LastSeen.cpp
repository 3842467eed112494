#include "game/display/PageGuildLobby/LastSeen.h"

#include "lib/L.h"
#include "lib/TimeUtil.h"

LastSeen::LastSeen(const GuildMember& member)
{
    constexpr double minute = 60, hour = 60 * minute, day = 24 * hour, month = 30 * day;
    constexpr struct {
        double unit;
        const char* text;
    } rules[] = {{day, "UI_POPUP_GUILD_MEMBER_TEXT_MSG_BEFORE_DAY"},
                 {hour, "UI_POPUP_GUILD_MEMBER_TEXT_MSG_BEFORE_HOUR"},
                 {minute, "UI_POPUP_GUILD_MEMBER_TEXT_MSG_BEFORE_MINUTE"}};

    const double away = TimeUtil::currTime() / 1000 - member.last_login_at;
    is_absent = member.grade == GuildMember::Master && away >= 3 * day;
    text = away > month ? TimeUtil::yyyyMMdd(member.last_login_at) : L::g("UI_POPUP_GUILD_MEMBER_TEXT_MSG_BEFORE_SEC");
    if (away > month) return;
    for (const auto& [unit, key] : rules)
        if (away > unit) {
            text = L::g(key, int(away / unit));
            return;
        }
}

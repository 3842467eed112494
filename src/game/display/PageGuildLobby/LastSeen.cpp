/*
 * Both results are computed once, at construction, and don't follow later changes to the member.
 */
#include "game/display/PageGuildLobby/LastSeen.h"

#include "game/display/CDrovutil.h"
#include "platform/TimeUtil.h"

LastSeen::LastSeen(const GuildMember& member) : text(CDrovutil::ConvertAgeString(member.last_login_at))
{
    constexpr double long_time = 3 * 24 * 3600;
    // The clock value is divided by 1000 to match the login time. An absence of exactly 259,200
    // seconds already counts.
    is_absent = member.grade == GuildMember::Master && TimeUtil::currTime() / 1000 - member.last_login_at >= long_time;
}

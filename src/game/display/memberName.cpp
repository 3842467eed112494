/*
 * Escapes both names before joining them, so that only the tag's own markup takes effect.
 */
#include "game/display/memberName.h"

#include "lib/StringUtil.h"

std::string memberName(const std::string& guild, const std::string& name)
{
    const std::string tag =
        guild.empty() ? "" : "<font color='#FFE400'>[" + StringUtil::escapeMarkup(guild) + "]</font>\n";
    return tag + StringUtil::escapeMarkup(name);
}

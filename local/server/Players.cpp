#include "Players.h"

#include <algorithm>

#include "Rivals.h"
#include "lib/StringUtil.h"

bool Players::isTaken(const World& asking, const std::string& name)
{
    return find(asking, name) || Rivals::named(name);
}

bool Players::soundsOfficial(const std::string& name)
{
    constexpr const char* titles[] = {"admin",  "moderator", "operator", "korvanth", "админ", "модератор", "운영자",
                                      "관리자", "運営",      "管理",     "运营",     "客服",  "公式",      "官方"};
    const std::string lower = StringUtil::lower(name);
    if (std::ranges::any_of(titles, [&](const char* title) { return lower.find(title) != std::string::npos; }))
        return true;
    std::string words = " "; // "[GM]", "GM_Wren" and "GM 1", but not "Gmork"
    for (const char letter : lower) words += letter < 'a' || letter > 'z' ? ' ' : letter;
    return (words + " ").find(" gm ") != std::string::npos;
}

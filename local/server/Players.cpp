/*
 * Checks names for clashes with other players and for likeness to staff titles, comparing folded
 * text so that capitals make no difference.
 */
#include "Players.h"

#include <algorithm>

#include "Rivals.h"
#include "lib/StringUtil.h"

bool Players::isCalled(const World& world, const std::string& name)
{
    return StringUtil::folded(world.the("player")["name"].text()) == StringUtil::folded(name);
}

bool Players::isTaken(const World& asking, const std::string& name)
{
    // Until `find` is set, it returns null, so only the rivals' names count as taken.
    return find(asking, name) || Rivals::named(name);
}

bool Players::soundsOfficial(const std::string& name)
{
    constexpr const char* titles[] = {"admin", "moderator", "operator", "korvanth", "админ", "модератор"};
    constexpr const char* signs[] = {"운영자", "관리자", "運営", "管理", "运营", "客服", "公式", "官方"};
    return std::ranges::any_of(StringUtil::words(StringUtil::folded(name)), [&](const std::string& word) {
        // Titles count only at either end of a word: "admin2" matches, "badminton" doesn't.
        const auto has = [&](std::string_view title) { return word.starts_with(title) || word.ends_with(title); };
        const auto holds = [&](std::string_view sign) { return word.find(sign) != std::string::npos; };
        // "gm" must be the whole word, or "sigma" would match.
        return word == "gm" || std::ranges::any_of(titles, has) || std::ranges::any_of(signs, holds);
    });
}

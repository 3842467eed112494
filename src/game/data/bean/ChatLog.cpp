#include "game/data/bean/ChatLog.h"

#include <algorithm>
#include <initializer_list>

#include "lib/StringUtil.h"
#include "platform/TimeUtil.h"

namespace {

constexpr std::size_t longest = 600; ///< limit for names and texts of players, in bytes

/// Escapes markup, in case the sender's client hasn't done so. Named entities such as `&lt;` are kept: the sender's
/// client has written them to escape a character.
std::string harmless(std::string text)
{
    text = StringUtil::visible(StringUtil::cut(text, longest));
    std::string safe;
    for (std::size_t i = 0; i < text.size(); ++i)
        safe += text[i] == '<' ? "&lt;" : text.compare(i, 2, "&#") == 0 ? "&amp;" : std::string(1, text[i]);
    return safe;
}

std::string colored(const char* color, const std::string& text)
{
    return "<font color='" + std::string(color) + "'>" + text + "</font>";
}

} // namespace

std::string ChatLog::text(const std::string& player) const
{
    const auto is = [this](std::initializer_list<const char*> kinds) {
        return std::any_of(kinds.begin(), kinds.end(), [this](const char* kind) { return msg_type == kind; });
    };
    const bool is_official = is({"Admin", "Error", "Notice", "System"});
    const std::string time = " (" + TimeUtil::HHmmss(chat_at / 1000) + ")";
    const std::string who = harmless(name), what = is_official ? msg.substr(0, 4 * longest) : harmless(msg);

    if (name.empty()) return colored("#ff5a4a", what);
    if (is({"Admin"})) return colored("#ffae00", who + " : " + what) + time;
    if (is({"Error"})) return name == player ? colored("#ff5a4a", what) + time : "";
    if (is({"Notice"})) return colored("#ffffff", what);
    if (is({"System"})) return colored("#ff5a4a", what) + time;
    if (name.starts_with("[GM]")) return colored("#01eaff", who + ": " + what) + time;
    if (name == player) return colored("#48ff00", who) + " : " + what + time;
    return colored("#ffffff", who) + " : " + colored("#ffffff", what) + time;
}

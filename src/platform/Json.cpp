/*
 * Turns damaged or overly nested JSON into null instead of throwing, by checking the depth before
 * the parser runs.
 */
#include "platform/Json.h"

namespace {

// The 64th open bracket is accepted, the 65th refused.
constexpr int deepest = 64;

bool isTooDeep(std::string_view text)
{
    int depth = 0;
    bool in_text = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        // Skips the escaped character, so that an escaped quote doesn't end the string and
        // brackets after it aren't counted.
        if (in_text && text[i] == '\\')
            ++i;
        else if (text[i] == '"')
            in_text = !in_text;
        else if (!in_text && (text[i] == '[' || text[i] == '{') && ++depth > deepest)
            return true;
        else if (!in_text && (text[i] == ']' || text[i] == '}'))
            --depth;
    }
    return false;
}

} // namespace

Json::Value Json::read(std::string_view text)
{
    if (isTooDeep(text)) return nullptr;
    Value value = Value::parse(text, nullptr, false);
    return value.is_discarded() ? Value(nullptr) : value;
}

std::string Json::text(const Value& object, const char* name)
{
    if (!object.is_object()) return "";
    const auto value = object.find(name);
    return value != object.end() && value->is_string() ? value->get<std::string>() : "";
}

/*
 * Maps each name allowed in the settings file to the variable it fills, and writes the file's
 * values there. `load()` first parses the file and checks all names, then unsets the addresses,
 * then sets the values one by one. Code that copies `Settings::property` or reads the static
 * settings must run after it.
 */
#include "game/main/Settings.h"

#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <variant>

#include "game/Config.h"
#include "game/Setting.h"

ClientProperty Settings::property;

namespace {

using Place = std::variant<bool*, std::string*, ClientProperty::Address*>;

// The map is built on the first call and holds pointers to static variables, which stay valid
// while the program runs. A new setting needs an entry here, or `load()` rejects its name. The
// variable's type decides which JSON type is accepted.
const std::map<std::string, Place>& places()
{
    static ClientProperty& p = Settings::property;
    static const std::map<std::string, Place> the = {
        {"provider", &p.provider},
        {"extra1", &p.extra1},
        {"extra4", &p.extra4},
        {"base_xml_url", &p.base_xml_url},
        {"base_res_url", &p.base_res_url},
        {"base_swf_url", &p.base_swf_url},
        {"login_url", &p.login_url},
        {"dl_url", &p.dl_url},
        {"dl_list_url", &p.dl_list_url},
        {"VERSION", &Setting::VERSION},
        {"BUILD", &Setting::BUILD},
        {"IS_IOS", &Setting::IS_IOS},
        {"IS_MIRRIN", &Setting::IS_MIRRIN},
        {"IS_OSTREL", &Setting::IS_OSTREL},
        {"IS_TESSALY", &Setting::IS_TESSALY},
        {"IS_SERVICE_ENDED", &Setting::IS_SERVICE_ENDED},
        {"MORE_GAME_URL_GOOGLEPLAY", &Setting::MORE_GAME_URL_GOOGLEPLAY},
        {"MORE_GAME_URL_IOS", &Setting::MORE_GAME_URL_IOS},
        {"MODULE_KEY", &Setting::MODULE_KEY},
        {"PROMOTION_URL", &Setting::PROMOTION_URL},
        {"PLATFORM_URL", &Setting::PLATFORM_URL},
        {"STORE_KEY", &Setting::STORE_KEY},
        {"STORE_URL", &Setting::STORE_URL},
        {"ANALYTICS_ID", &Setting::ANALYTICS_ID},
        {"ANALYTICS_ID2", &Setting::ANALYTICS_ID2},
        {"ANALYTICS_ID_TEST", &Setting::ANALYTICS_ID_TEST},
        {"ACHIEVEMENT_IDS", &Setting::ACHIEVEMENT_IDS},
        {"APP_URL_GOOGLEPLAY", &Setting::APP_URL_GOOGLEPLAY},
        {"APP_URL_IOS", &Setting::APP_URL_IOS},
        {"SOCIAL_URL", &Setting::SOCIAL_URL},
        {"MIRRIN_INVITE_TEMPLATE", &Setting::MIRRIN_INVITE_TEMPLATE},
        {"CHAT_KEY", &Config::CHAT_KEY},
        {"restrict_word", &Config::restrict_word},
    };
    return the;
}

// An address loses its value, which differs from an empty text. If the file omits "login_url", the
// address has no value, although the build's default is ""; if the file sets it to "", it has an
// empty value.
void clear(const Place& place)
{
    if (auto* const* text = std::get_if<std::string*>(&place)) (*text)->clear();
    if (auto* const* address = std::get_if<ClientProperty::Address*>(&place)) (*address)->reset();
    if (auto* const* flag = std::get_if<bool*>(&place)) **flag = false;
}

void set(const Place& place, const std::string& name, const nlohmann::json& value)
{
    auto* const* flag = std::get_if<bool*>(&place);
    // Nothing is converted: a number for "VERSION" is refused with the message that it needs a
    // text, and `null` is refused for every setting.
    if (flag ? !value.is_boolean() : !value.is_string())
        throw std::runtime_error("\"" + name + "\" needs " + (flag ? "true or false" : "a text"));
    if (flag) **flag = value.get<bool>();
    if (auto* const* text = std::get_if<std::string*>(&place)) **text = value.get<std::string>();
    if (auto* const* address = std::get_if<ClientProperty::Address*>(&place)) **address = value.get<std::string>();
}

} // namespace

void Settings::load(const std::string& file)
{
    std::ifstream in(file);
    if (!in) throw std::runtime_error("the file can't be read");
    const auto values = nlohmann::json::parse(in); // throws an error that names the line
    if (!values.is_object()) throw std::runtime_error("it holds no JSON object");
    // Unknown names are rejected before anything is changed, so a misspelt name leaves all
    // settings as they were.
    for (const auto& [name, value] : values.items())
        if (!places().contains(name)) throw std::runtime_error("\"" + name + "\" is no setting");

    // If the file omits an address, the address is unset. Other omitted settings keep the values of the build.
    for (const auto& [name, place] : places())
        if (std::holds_alternative<ClientProperty::Address*>(place)) clear(place);
    // A value of the wrong type throws here, when the addresses are already unset and the settings
    // before it are written.
    for (const auto& [name, value] : values.items()) set(places().at(name), name, value);
}

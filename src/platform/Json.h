#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

/// Reads JSON that may be damaged, or come from an untrusted server.
namespace Json {

using Value = nlohmann::json;

/// Returns null if the text isn't valid JSON, or is nested too deeply.
Value read(std::string_view text);

std::string text(const Value& object, const char* name); ///< returns the text called `name`, or an empty text

} // namespace Json

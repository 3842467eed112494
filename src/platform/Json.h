#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

/// Reads JSON from outside, which may contain anything.
namespace Json {

using Value = nlohmann::json;

/// Returns null if the text isn't valid JSON, or is nested too deeply.
Value read(std::string_view text);

std::string text(const Value& object, const char* name); ///< empty if there is no such text

} // namespace Json

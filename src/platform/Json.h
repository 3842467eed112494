#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <string_view>

/// JSON from outside, which may hold anything.
namespace Json {

using Value = nlohmann::json;

/// Null when it can't be read, or is nested deeper than anybody means.
Value read(std::string_view text);

std::string text(const Value& object, const char* name); ///< empty when there is no such text

} // namespace Json

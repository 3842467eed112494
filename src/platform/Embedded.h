#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The files that are part of the program itself: art, theme, texts. Named by their path below src/.
namespace Embedded {

/// The whole file, or nothing when the program holds none of that name.
std::optional<std::string_view> find(std::string_view name);

/// Reads them from this folder instead, as they are now: for tools that show changed art without a build.
void readFrom(const std::string& folder);

/// The names that start so, in alphabetical order.
std::vector<std::string> names(std::string_view start = {});

} // namespace Embedded

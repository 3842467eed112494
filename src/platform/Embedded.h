#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The files that are built into the program: layouts, themes and texts. Their names are paths below src/.
namespace Embedded {

/// Returns the content of a file, or nothing if it doesn't exist.
std::optional<std::string_view> find(std::string_view name);

/// Uses the files of a folder instead of the built-in ones. For tools that show a changed layout without a new build.
void readFrom(const std::string& folder);

/// Returns the names that begin with `start`, in alphabetical order.
std::vector<std::string> names(std::string_view start = {});

} // namespace Embedded

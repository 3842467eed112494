#pragma once

#include <functional>
#include <string>

/// Asks the server what the player owns, and compares the answer with the client's data. Then calls `callback` with the
/// differences, one per line. The text is empty if there are none.
void findDifferences(std::function<void(const std::string& differences)> callback);

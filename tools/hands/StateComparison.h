#pragma once

#include <functional>
#include <string>

/// Asks the server what the player owns, and compares the answer with the client's data. Passes the differences to the
/// callback, one per line, or an empty string.
void findDifferences(std::function<void(const std::string& differences)> callback);

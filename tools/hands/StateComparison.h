#pragma once

#include <functional>
#include <string>

/// Loads what the player owns from the server and compares it with the client's data. Passes the differences to the
/// callback, one per line, or an empty string.
void findDifferences(std::function<void(const std::string& differences)> callback);

#pragma once

#include <string>

/// The text that was copied last, in this program or another one.
class Clipboard {
public:
    static std::string text();
    static void set(const std::string& text);
};

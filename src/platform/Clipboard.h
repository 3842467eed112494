#pragma once

#include <string>

/// What was copied last, here or in another program.
class Clipboard {
public:
    static std::string text();
    static void set(const std::string& text);
};

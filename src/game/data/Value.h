#pragma once

#include <string>

class Element;

/// The server's tunables, as the device login brings them: whole numbers, reals and texts by name.
class Value {
public:
    static void init(const Element& answer);
    static int getInt(const std::string& key);            ///< 0 when it is missing or no whole number
    static double getNumber(const std::string& key);      ///< 0 when it is missing or a text
    static std::string getString(const std::string& key); ///< empty when it is missing or a number
};

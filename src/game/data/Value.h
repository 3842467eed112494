#pragma once

#include <string>

class Element;

/// Parameters of the game's rules, sent by the server with the device login: integers, reals and strings by name.
class Value {
public:
    static void init(const Element& answer);
    static int getInt(const std::string& key);            ///< 0 if missing or not an integer
    static double getNumber(const std::string& key);      ///< 0 if missing or a string
    static std::string getString(const std::string& key); ///< empty if missing or a number
};

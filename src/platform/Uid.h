#pragma once

#include <string>

/// Random identifiers of 36 characters, which also serve as a guest's only login.
class Uid {
public:
    static std::string createUID();
};

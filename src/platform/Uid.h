#pragma once

#include <string>

/// Random identifiers of 36 characters. The identifier of a guest is also their only login, so it must stay secret.
class Uid {
public:
    static std::string createUID();
};

#pragma once

#include <map>
#include <string>

/// Numbers in sequence, from 1, for each name.
class Counter {
public:
    static int next(const std::string& name)
    {
        static std::map<std::string, int> last;
        return ++last[name];
    }
};

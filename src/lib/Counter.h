#pragma once

#include <map>
#include <string>

/// Counts up from 1, separately for each name.
class Counter {
public:
    static int next(const std::string& name)
    {
        static std::map<std::string, int> last;
        return ++last[name];
    }
};

#include "lib/Log.h"

#include <cstdio>

std::function<void(const std::string& line)> Log::output = [](const std::string& line) {
    std::fprintf(stderr, "%s\n", line.c_str());
};

void Log::write(Level level, const std::string& line)
{
    if (level >= logging_level && output) output(line);
}

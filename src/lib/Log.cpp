/*
 * Passes finished log lines to a replaceable output function, dropping those below the logging
 * level and, in once(), warnings that were already written.
 */
#include "lib/Log.h"

#include <cstdio>
#include <set>

std::function<void(const std::string& line)> Log::output = [](const std::string& line) {
    std::fprintf(stderr, "%s\n", line.c_str());
};

void Log::once(const std::string& tag, const std::string& text)
{
    static std::set<std::string> written;
    if (written.insert(tag + text).second) w(tag, text);
}

void Log::write(Level level, const std::string& line)
{
    if (level >= logging_level && output) output(line);
}

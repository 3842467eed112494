#pragma once

#include <functional>
#include <string>
#include <type_traits>

/// The debug log. A line contains the letter of its level and the values, separated by tabs.
class Log {
public:
    enum Level { VERBOSE, INFO, WARNING, ERROR };

    static constexpr Level logging_level = INFO;

    /// The function that writes a line. The default one writes to standard error.
    static std::function<void(const std::string& line)> output;

    template <class... T>
    static void i(const T&... values)
    {
        write(INFO, "i" + (std::string() + ... + field(values)));
    }

    template <class... T>
    static void w(const T&... values)
    {
        write(WARNING, "w" + (std::string() + ... + field(values)));
    }

    template <class... T>
    static void e(const T&... values)
    {
        write(ERROR, "e" + (std::string() + ... + field(values)));
    }

    /// Writes a warning, but the same warning only once.
    static void once(const std::string& tag, const std::string& text);

private:
    template <class T>
    static std::string field(const T& value)
    {
        if constexpr (std::is_arithmetic_v<T>)
            return "\t" + std::to_string(value);
        else
            return "\t" + std::string(value);
    }

    static void write(Level level, const std::string& line);
};

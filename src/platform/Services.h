#pragma once

#include <functional>
#include <map>
#include <string>

/// Services of phones that a desktop doesn't have. If a device lacks a service, the `std::function` is empty and must
/// not be called.
struct GameServices {
    static inline std::function<void(std::function<void(bool ok, const std::string& player)> answered)> sign_in;
    static inline std::function<void()> sign_out;
    static inline std::function<void(const std::string& id)> unlock;
    static inline std::function<void()> show_achievements;
};

struct Analytics {
    using Hit = std::map<std::string, std::string>; ///< the values of a report by name: "screen", "action", ...

    static inline std::function<void(const std::string& tracker, const Hit& hit)> send;
};

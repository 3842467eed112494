#pragma once

#include <string>

#include "game/main/ClientProperty.h"

/// The settings file: a JSON object with the fields of `ClientProperty` and `Setting`, and other configuration values.
/// Addresses that the file omits are unset; other values keep the defaults of the build.
class Settings {
public:
    /// Throws a std::runtime_error that says what is wrong with the file.
    static void load(const std::string& file);

    /// The addresses and identity values that the client starts with.
    static ClientProperty property;
};

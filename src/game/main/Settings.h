#pragma once

#include <string>

#include "game/main/ClientProperty.h"

/// The settings file: a JSON object with the fields of `ClientProperty` and `Setting`, and other configuration values.
/// Addresses that the file omits are unset; other values keep the defaults of the build.
class Settings {
public:
    /// Loads the settings file. If the file has a mistake, throws a std::runtime_error that describes the mistake.
    static void load(const std::string& file);

    /// The addresses and identity values that the client starts with.
    static ClientProperty property;
};

#pragma once

#include <string>

#include "game/main/ClientProperty.h"

/// The settings file: a JSON object with the fields of `ClientProperty` and `Setting`, and other configuration values.
/// Addresses that the file omits have no value; other omitted settings keep the defaults of the build.
class Settings {
public:
    /// Loads the settings file. Throws a std::runtime_error with the reason if the file contains an error.
    static void load(const std::string& file);

    /// The client's identity and the addresses of its servers, as the settings file sets them.
    static ClientProperty property;
};

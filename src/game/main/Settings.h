#pragma once

#include <string>

#include "game/main/ClientProperty.h"

/// The settings file of a run: a JSON object whose keys are the fields of ClientProperty and Setting and the other
/// configuration values, under their own names. What it doesn't name is unset.
class Settings {
public:
    /// Reads the file; throws a std::runtime_error that says what is wrong with it.
    static void load(const std::string& file);

    /// The addresses and identity values that the start begins with.
    static ClientProperty property;
};

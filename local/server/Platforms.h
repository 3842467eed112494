#pragma once

#include <string>

#include "World.h"

/// Answers requests to the messenger and the streaming platform, such as "mirrin/login", "ostrel/setclan" or
/// "mirrin/message", as JSON: a status and its texts. `portraits` is the address of the pictures, `receiver` the friend
/// who gets a message.
std::string askPlatform(World& world, const std::string& question, const std::string& portraits,
                        const std::string& receiver);

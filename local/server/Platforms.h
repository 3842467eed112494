#pragma once

#include <string>

#include "World.h"

/// The messenger and the streaming platform, whose editions ask them who the player is and whom he knows:
/// "mirrin/login", "ostrel/setclan", or "mirrin/message" to somebody. The answer is what the platform's part of the
/// client passes on, as JSON: a status, and texts that belong to it.
std::string askPlatform(World& world, const std::string& question, const std::string& portraits,
                        const std::string& receiver);

#pragma once

#include <string>

#include "World.h"

/// Answers a request to the messenger, Mirrin, or to the streaming platform, Ostrel. `question` is the path of the
/// request, such as "mirrin/login" or "ostrel/setclan". `portraits` is the address of the friends' pictures. `receiver`
/// is the friend who gets the message of "mirrin/message". Returns a JSON array: "success" or "error", then the
/// details. Questions about the token return only "1" or "0".
std::string askPlatform(World& world, const std::string& question, const std::string& portraits,
                        const std::string& receiver);

#pragma once

#include <string>

#include "World.h"

/// The player's mailbox: the records `mail`.
namespace Mail {

/// Its texts are English and Korean. What is attached is a reward code.
void send(World& world, const std::string& title, const std::string& text, const std::string& reward);

} // namespace Mail

#pragma once

#include <string>

#include "World.h"

/// The player's mailbox: the records `mail`. What the player hasn't read is counted by itself.
namespace Mail {

/// Its texts are told in the player's language. What is attached is a reward code.
void send(World& world, const std::string& title, const std::string& text, const std::string& reward);

/// From the player to another one, or to one of the world's people, who answers after a while. False when nobody has
/// that name.
bool post(World& world, const std::string& receiver, const std::string& title, const std::string& text);

void pass(World& world); ///< brings the answers that are due
bool holdsGift(const Record& mail);

} // namespace Mail

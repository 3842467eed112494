#pragma once

#include <string>

#include "World.h"

/// The player's mailbox, which consists of the records `mail`.
namespace Mail {

/// Sends a letter from the game to the player. `reward` is a reward text such as "i7*3 g0*500".
void send(World& world, const std::string& title, const std::string& text, const std::string& reward);

/// Sends the player's letter to another player or to a simulated one. Simulated players answer after a few minutes.
/// Returns false if nobody has this name.
bool post(World& world, const std::string& receiver, const std::string& title, const std::string& text);

void update(World& world); ///< delivers the letters of simulated players that are due, and counts the unread letters
bool holdsGift(const Record& mail);

} // namespace Mail

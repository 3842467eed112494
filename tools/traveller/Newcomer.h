#pragma once

#include "Session.h"

/// A player who has never played before. Newcomers follow the game's advice, take the first hero that fits, and never
/// save up for anything.
namespace Newcomer {

void keepHouse(Session& session);                    ///< takes rewards and follows the quests
void followAdvice(Session& session, int section_id); ///< follows the game's advice after a defeat in this section
void deploy(Session& session, int section_id);       ///< places heroes on towers that have no hero yet

} // namespace Newcomer

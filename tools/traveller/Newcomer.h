#pragma once

#include "Session.h"

/// Somebody who has never played before. He does what the game tells him, with whoever comes first: he compares nobody,
/// and saves for nothing.
namespace Newcomer {

void keepHouse(Session& session);              ///< what he gets, and what the quests ask for
void heed(Session& session, int section_id);   ///< the advice after a defeat there
void deploy(Session& session, int section_id); ///< who has no tower there yet takes a free place

} // namespace Newcomer

#pragma once

#include <memory>

#include "game/common/net/Request.h"
#include "game/data/Belongings.h"

/// No answer has come to what the player has done or asked for: he is asked for another try.
void askForRetry(const std::shared_ptr<Request>& request);

/// The server knows the player no more, as after a long pause. He comes in again unseen, and what was refused is asked
/// anew. False when that can't help.
bool enterAgain(const std::shared_ptr<Request>& request);

/// The player reads in these words that an action was done though its answer is lost, and what it has brought.
void tellDone(const std::string& words, const Belongings& had);

#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/common/net/Request.h"
#include "game/data/Belongings.h"

/// What happens when no answer to a request comes. An action may have been done by then, and must not be done twice:
/// one of these says what tells. The player is asked for another try first, and all that he does next waits for it.
namespace Retry {

using Done = std::function<void(const Belongings& had)>; ///< what he has now is in the stores

/// What he has now tells, as it does for nearly every action. This follows then, in place of words that tell him so.
IfLost unlessDone(Done follows = {});

/// A server that has done it refuses to do it again, for it names what can be done only once.
IfLost untilRefused(Done follows = {});

IfLost ifWanted(); ///< nothing tells, as of a letter: the player says whether it goes out again
IfLost always();   ///< it may be sent as often as he likes, as questions and receipts

} // namespace Retry

/// The server knows the player no more, as after a long pause. He comes in again unseen, and what was refused is asked
/// anew. False when that can't help.
bool enterAgain(const std::shared_ptr<Request>& request);

/// The player reads in these words that an action was done though its answer is lost, and what it has brought.
void tellDone(const std::string& words, const Belongings& had);

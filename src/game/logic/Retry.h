#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/common/net/Request.h"
#include "game/data/Belongings.h"

/// Policies for lost answers. Without an answer, the client doesn't know whether the server has carried out the action.
/// Most actions must not be carried out twice. So when the player taps "retry", the policy decides whether the client
/// sends the action again.
///
/// Some servers support idempotency keys. If such a server receives an action for the second time, it only repeats the
/// first answer. With these servers, the client always sends the action again.
namespace Retry {

/// Called when the client finds out that the server had carried out the action. `owned_before` is what the player owned
/// before the action. `Belongings::now()` is up to date when this function is called.
using Done = std::function<void(const Belongings& owned_before)>;

/// Compares what the player owns with what they owned before the action. Returns whether the action was carried out.
using Proof = bool (Belongings::*)(const Belongings& owned_before) const;

/// If the answer to an action is lost, compares what the player owns now and before the action.
/// - No change: sends the action again.
/// - A change: the server has carried out the action. Calls `done`, or tells the player what the action has brought.
///
/// `proof` is the function that compares. By default, any difference counts. After a battle, use
/// `Belongings::haveWonSince()`, which ignores a refund of the battle's price.
IfLost unlessDone(Done done = {}, Proof proof = &Belongings::haveChangedSince);

/// Sends the action again. A refusal then proves that the server had already carried out the action. For actions that
/// can succeed only once, such as deleting a letter.
IfLost untilRefused(Done done = {});

/// Asks the player whether to send the action again, and warns them that it may be carried out twice. For letters to
/// other players, because the client can't check whether a letter has arrived.
IfLost ifWanted();

/// Sends the request again. For requests that may safely arrive twice, for example because they only read data.
IfLost always();

} // namespace Retry

/// Tells the player that an action was carried out although its answer was lost, and shows what it has brought.
void tellDone(const std::string& words, const Belongings& owned_before);

#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/common/net/Request.h"
#include "game/data/Belongings.h"

/// Policies for lost answers. The server may have carried out the action already and must not repeat it, so each policy
/// decides in its own way whether to send it again. The player is asked first, and later actions wait for the retry.
///
/// A server that supports idempotency keys never carries out an action twice: it repeats its lost answer. With such a
/// server, the client compares nothing and always sends the action again.
namespace Retry {

/// Called when the client finds out that the server had carried out the action. `owned_before` is what the player owned
/// before the action. `Belongings::now()` is up to date when this function is called.
using Done = std::function<void(const Belongings& owned_before)>;

/// Compares what the player owns with what they owned before the action. Returns whether the action was carried out.
using Proof = bool (Belongings::*)(const Belongings& owned_before) const;

/// Sends the action again only if the player still owns the same as before the action. Otherwise calls `follows`, or
/// tells the player what the action has brought. `proof` replaces this comparison for actions where it doesn't work.
/// Example: the report of a battle. If the server hasn't received the report, it refunds the battle when the client
/// reloads the game. So the player's belongings change although the action wasn't carried out.
IfLost unlessDone(Done follows = {}, Proof proof = &Belongings::haveChangedSince);

/// Sends the action again and takes a refusal as proof that it was carried out before. For actions that can succeed
/// only once, such as deleting a letter.
IfLost untilRefused(Done follows = {});

IfLost ifWanted(); ///< warns that the action may be carried out twice: for letters, whose arrival can't be checked
IfLost always();   ///< sends the request again without a check: for questions and receipts, which may arrive twice

} // namespace Retry

/// Logs in again after the session has expired, without changing the screen, and repeats the refused request. Returns
/// false if a new login can't help. Then the player returns to the title screen.
bool repeatAfterLogin(const std::shared_ptr<Request>& request);

/// Tells the player that an action was carried out although its answer was lost, and shows what it has brought.
void tellDone(const std::string& words, const Belongings& owned_before);

#pragma once

#include <memory>

struct Request;

/// What follows if the answer to a request is lost. Then the client doesn't know whether the server has carried out the
/// action, and most actions must not be carried out twice.
///
/// Some servers support idempotency keys. If such a server receives an action for the second time, it only repeats the
/// first answer. With these servers, `UnlessDone` and the policies below it do the same as `Always`.
enum class Retry {
    Never, ///< the request ends with `Outcome::Lost`
    Later, ///< the client sends the request again after a few seconds, without telling the player

    // All others first ask the player to retry

    /// Sends the request again. For requests that may safely arrive twice, for example because they only read data.
    Always,
    /// The same, but only if `Action::onlyIf()` still allows it. The other policies no longer ask this function: the
    /// action itself may have changed what the function looks at.
    WhileWanted,
    /// Compares what the player owns now and before the action. If nothing has changed, sends the action again.
    /// Otherwise, the server has carried it out, and the request ends with `Outcome::Done`.
    UnlessDone,
    /// The same for the report of a victory, which always brings a reward. Ignores all other changes, such as a refund
    /// of the battle's price.
    UnlessWon,
    /// Sends the action again. A refusal then proves that the server had already carried out the action, and the
    /// request ends with `Outcome::Done`. For actions that can succeed only once, such as deleting a letter.
    UntilRefused,
    /// Warns the player that the action may be carried out twice. For letters to other players, because the client
    /// can't check whether a letter has arrived.
    IfAgreed
};

/// Called when the answer to a request was lost. Does what `Request::retry` says.
void retryOrEnd(const std::shared_ptr<Request>& request);

#pragma once

#include <functional>

#include "lib/Xml.h"

/// Handles refusals. They arrive as ordinary answers that contain a `message` of type 2 or more.
class MessageControl {
public:
    static bool refuses(const Element& answer);
    static bool endsSession(const Element& answer); ///< whether the session has ended and needs another login

    /// Returns an artificial refusal that `checkMessage()` doesn't show. The client uses this refusal when the server
    /// has carried out an action but the answer was lost: the action then ends without records to store. If
    /// `calls_closed` is false, `checkMessage()` doesn't call `closed` for this refusal.
    static const Element& silentRefusal(bool calls_closed = true);

    /// Returns false if the answer is a refusal, and shows it to the player. Calls `closed` after the player has read
    /// it. If `silent`, most refusals are hidden. If a refusal is hidden or opens another dialogue, such as the offer
    /// of gold, `closed` is called at once.
    static bool checkMessage(const Element& answer, bool silent = false, std::function<void()> closed = {});
};

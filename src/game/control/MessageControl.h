#pragma once

#include <functional>

#include "lib/Xml.h"

/// Handles refusals. They arrive as ordinary answers that contain a `message` of type 2 or more.
class MessageControl {
public:
    static bool refuses(const Element& answer);
    static bool endsSession(const Element& answer); ///< whether the session has ended and needs another login

    /// Returns a refusal that `checkMessage()` doesn't show to the player. It replaces a lost answer if the server has
    /// carried out the action. `checkMessage()` calls `closed` for this refusal only if `calls_closed` is true.
    static const Element& silentRefusal(bool calls_closed = true);

    /// Returns false if the answer is a refusal, and shows it to the player. Calls `closed` after the player has read
    /// it. If `silent`, most refusals are hidden. If a refusal is hidden or opens another dialogue, such as the offer
    /// of gold, `closed` is called at once.
    static bool checkMessage(const Element& answer, bool silent = false, std::function<void()> closed = {});
};

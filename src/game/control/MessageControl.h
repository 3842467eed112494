#pragma once

#include <functional>

#include "lib/Xml.h"

/// Handles refusals. They arrive as ordinary answers that contain a `message` of type 2 or more.
class MessageControl {
public:
    static bool refuses(const Element& answer);
    static bool endsSession(const Element& answer); ///< whether the session has ended and needs another login

    /// Returns true if the answer isn't a refusal. Otherwise, shows the refusal to the player and returns false. Calls
    /// `closed` when the player has closed the message, or immediately if no message is shown. `silent` hides messages,
    /// but not dialogues, such as the question whether the player wants to buy gold.
    static bool checkMessage(const Element& answer, bool silent = false, std::function<void()> closed = {});

    /// Returns a refusal that `checkMessage()` doesn't show to the player. If `calls_closed` is false, `checkMessage()`
    /// doesn't call `closed` either.
    static const Element& silentRefusal(bool calls_closed = true);
};

#pragma once

#include <functional>

#include "lib/Xml.h"

/// Handles refusals. They arrive as ordinary answers that contain a `message` of type 2 or more.
class MessageControl {
public:
    static bool refuses(const Element& answer);
    static bool endsSession(const Element& answer); ///< whether the session has ended and needs another login

    /// Returns true if the answer isn't a refusal.
    ///
    /// Otherwise, tells the player why, and returns false. `closed` is called after the player has closed a plain
    /// message, and immediately in all other cases, such as an offer of gold. If `silent` is true, most refusals show
    /// nothing.
    static bool checkMessage(const Element& answer, bool silent = false, std::function<void()> closed = {});
};

#pragma once

#include <functional>

#include "lib/Xml.h"

/// The server refuses an action inside an ordinary answer, with a `message` of type 2 or more.
class MessageControl {
public:
    static bool refuses(const Element& answer);
    static bool endsSession(const Element& answer); ///< the server knows the player no more: he has to log in again

    /// What the handler of an action gets whose answer was lost: a refusal that the player doesn't read.
    static const Element& noAnswer();

    /// Whether the handler may go on with the answer; tells the player why not. `silent` keeps most refusals to itself.
    /// `closed` is called once he has read it, or at once when it leads elsewhere.
    static bool checkMessage(const Element& answer, bool silent = false, std::function<void()> closed = {});
};

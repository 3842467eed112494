#pragma once

#include <string>

/// The page in the app store that lists the publisher's other games.
class MoreGames {
public:
    static std::string address(); ///< returns the page's address; empty if there is none
    static void open();
};

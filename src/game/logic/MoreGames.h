#pragma once

#include <string>

/// The publisher's page in the player's store.
class MoreGames {
public:
    static std::string address(); ///< returns the page's address; empty if there is none
    static void open();
};

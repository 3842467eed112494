/*
 * Declares the server list, which keeps the caller's callback until a row is tapped.
 */
#pragma once

#include "game/display/popup/Popup.h"
#include "lib/Then.h"
#include "platform/List.h"

/// The list of the game servers.
class SelectServerPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated(Then<int> chosen);

private:
    void choose(int server_id);

    List& list = part("list");
    Then<int> chosen_;
};

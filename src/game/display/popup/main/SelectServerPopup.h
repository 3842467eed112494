#pragma once

#include "game/display/popup/Popup.h"
#include "platform/List.h"

/// The list of the game servers.
class SelectServerPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;

private:
    void choose(int server_id);

    List& list = part("list");
};

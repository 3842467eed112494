#pragma once

#include "game/control/ScrollObject.h"
#include "game/display/popup/Popup.h"

class ServerSlot;

/// The list of the game servers.
class SelectServerPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    Clip& instPos = part("instPos");
    Clip& bar = part("bar");
    std::shared_ptr<ScrollObject> scroll;
    std::vector<std::shared_ptr<ServerSlot>> slots;
};

#pragma once

#include "game/GameMain.h"
#include "game/main/DeviceMain.h"

/// The client on a phone. Opens the settings store, identifies the device, and creates the game's root.
class Android : public DeviceMain {
public:
    Android();

    void start() override;

private:
    std::shared_ptr<GameMain> root;
};

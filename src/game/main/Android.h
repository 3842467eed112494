#pragma once

#include "game/GameMain.h"
#include "game/main/DeviceMain.h"

/// A phone: the settings store, the device's identity, the stage.
class Android : public DeviceMain {
public:
    Android();

    void start() override;

private:
    std::shared_ptr<GameMain> root;
};

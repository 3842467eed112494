#pragma once

#include "platform/Container.h"

struct ClientProperty;

/// The game's root on the stage: the parent of every layer of the screen manager.
class GameMain : public Container {
public:
    /// Sets up the client and opens the title page. Called once.
    void init(const ClientProperty& property);

    void onBackButton();
    void onActivate();
    void onDeactivate();

private:
    void initLocal();
};

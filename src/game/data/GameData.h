#pragma once

#include <memory>

#include "game/main/ClientProperty.h"

struct Player {
    int tutorial = 0;
};

class GameData {
public:
    static inline ClientProperty prop;
    static inline std::shared_ptr<Player> player;
};

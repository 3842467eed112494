#pragma once

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A map of the whole dungeon: its elite floors, the player's progress and the current floor.
class CMinimap : public Clip {
public:
    using Clip::Clip;

    void Build(int floors);

private:
    void mark(const std::string& look, int floor, int floors);

    Clip& instRoad = part("instRoad");
    Clip& instMe = part("instMe");
};

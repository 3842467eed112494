#pragma once

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// The way through the whole dungeon: its elite floors, how far the player has come, and where he stands.
class CMinimap : public Clip {
public:
    using Clip::Clip;

    void Build(int floors);

private:
    void mark(const std::string& look, int floor, int floors);

    Clip& instRoad = part("instRoad");
    Clip& instMe = part("instMe");
};

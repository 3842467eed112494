#pragma once

#include "platform/Clip.h"

/// The conquest. The module "Defence3" contains the implementation, "game.cq.CQ". Through `InterSwf`, the engine
/// requests the player's heroes, selects a chat room and reports that the player leaves.
class ConquestEngine : public Clip {
public:
    using Clip::Clip;

    virtual void init() = 0;
    virtual void loadInfo(int guild_id, int kind) = 0; ///< `kind` is a `Conquest::Kind`
};

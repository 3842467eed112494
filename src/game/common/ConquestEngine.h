#pragma once

#include "platform/Clip.h"

/// The conquest, as the page that holds it sees it. The module "Defence3" brings it as "game.cq.CQ"; it asks for heroes
/// and chat rooms, and tells that it is left, through InterSwf.
class ConquestEngine : public Clip {
public:
    using Clip::Clip;

    virtual void init() = 0;
    virtual void loadInfo(int guild_id, int kind) = 0; ///< the kinds are those of GuildWarLogic
};

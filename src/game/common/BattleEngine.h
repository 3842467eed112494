#pragma once

#include <functional>

#include "lib/Xml.h"
#include "platform/Clip.h"

/// Replays a battle that the server has decided. The module "Battle" contains the implementation,
/// "game.battle.BattleBase". The engine calls `InterSwf::battle_end_updater` once, at the end of the replay. Each call
/// of `InterSwf::inter_battle_pause` pauses or resumes the replay.
class BattleEngine : public Clip {
public:
    using Clip::Clip;

    /// Takes the complete answer to the request for the battle. `ready` is called once, when the replay can start.
    virtual void prepare(const Element& answer, const std::function<void()>& ready) = 0;
    virtual void start() = 0;
};

#pragma once

#include <functional>

#include "lib/Xml.h"
#include "platform/Clip.h"

/// Replays a battle that the server has calculated. The module "Battle" contains the implementation,
/// "game.battle.BattleBase". The engine calls `InterSwf::battle_end_updater` once, at the end of the replay. Each call
/// of `InterSwf::inter_battle_pause` pauses or resumes the replay.
class BattleEngine : public Clip {
public:
    using Clip::Clip;

    /// Loads the battle from `answer`, the server's complete answer. Calls `ready` once, when the replay can start.
    virtual void prepare(const Element& answer, const std::function<void()>& ready) = 0;
    virtual void start() = 0;
};

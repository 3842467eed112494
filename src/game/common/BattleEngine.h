#pragma once

#include <functional>

#include "lib/Xml.h"
#include "platform/Clip.h"

/// Replays a battle that the server has decided, as the page that holds it sees it. The module "Battle" brings it as
/// "game.battle.BattleBase". It tells its end through InterSwf::battle_end_updater, once, and each call of
/// InterSwf::inter_battle_pause pauses it or lets it go on.
class BattleEngine : public Clip {
public:
    using Clip::Clip;

    /// The whole answer that decided the battle. `ready` is called once, when it can be played.
    virtual void prepare(const Element& answer, const std::function<void()>& ready) = 0;
    virtual void start() = 0;
};

// The battle replay engine. So far it is an empty stage.

#include "platform/Classes.h"

namespace {

struct BattleBase : Clip {
    using Clip::Clip;
};

const Announce<BattleBase> announced("game.battle.BattleBase");

} // namespace

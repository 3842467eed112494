#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

struct BattleLog;

/// A finished battle of the arena: the result, the attacker, the opponent and the time.
class CSlotArenaRec : public Clip {
public:
    using Clip::Clip;

    void Build(const std::shared_ptr<BattleLog>& battle);
};

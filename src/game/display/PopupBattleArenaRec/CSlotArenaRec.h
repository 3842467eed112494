#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

struct BattleLog;

/// A battle of the arena that is over: how it went, who attacked whom, and when.
class CSlotArenaRec : public Clip {
public:
    using Clip::Clip;

    void Build(const std::shared_ptr<BattleLog>& battle);
};

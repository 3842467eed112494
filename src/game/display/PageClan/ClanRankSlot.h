#pragma once

#include "game/data/bean/BattlePlayer.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A fan clan in the ranking, with the picture of its broadcaster.
class ClanRankSlot : public Clip {
public:
    using Clip::Clip;

    void Build(const std::shared_ptr<BattlePlayer>& clan); ///< `clan`: a row of the ranking
};

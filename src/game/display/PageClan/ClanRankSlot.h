#pragma once

#include "game/data/bean/BattlePlayer.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// A row of the fan clans' ranking, with the picture of the clan's streamer.
class ClanRankSlot : public Clip {
public:
    using Clip::Clip;

    void Build(const std::shared_ptr<BattlePlayer>& clan); ///< `clan`: a row of the ranking
};

#pragma once

#include "game/data/RankingData.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// A row of a ranking: the rank, the name and the score. Hidden if there is no player.
class CSlotRank : public Clip {
public:
    explicit CSlotRank(const ArtNode& art);

    void BuildOn(RankingData::Kind kind, const RankingData::Row& player);

private:
    Clip& instMedal = part("instMedal");
    TextField& text_0 = part("text_0"); ///< the rank
    TextField& text_1 = part("text_1"); ///< the name
    TextField& text_3 = part("text_3"); ///< a second number in some rankings, such as a guild's level
    TextField& text_4 = part("text_4"); ///< the score
};

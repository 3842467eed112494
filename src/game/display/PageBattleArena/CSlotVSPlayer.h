#pragma once

#include "game/display/PageBattle/CBTGoBattlePVP.h"

struct BattlePlayer;

/// An opponent of the arena, and the way into battle with him.
class CSlotVSPlayer : public Clip {
public:
    explicit CSlotVSPlayer(const ArtNode& art);

    void Build(const std::shared_ptr<BattlePlayer>& opponent); ///< null: nobody is there

private:
    void fight() const;

    CBTGoBattlePVP& instBtnBattle = part("instBtnBattle");
    Clip& instIconJob = part("instIconJob");
    std::shared_ptr<BattlePlayer> opponent_;
};

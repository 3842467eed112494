#pragma once

#include "game/display/PageBattle/CBTGoBattlePVP.h"

struct BattlePlayer;

/// An opponent in the arena, with the button that starts the battle.
class CSlotVSPlayer : public Clip {
public:
    explicit CSlotVSPlayer(const ArtNode& art);

    void Build(const std::shared_ptr<BattlePlayer>& opponent); ///< hides the card if `opponent` is null

private:
    void fight() const;

    CBTGoBattlePVP& instBtnBattle = part("instBtnBattle");
    Clip& instIconJob = part("instIconJob");
    std::shared_ptr<BattlePlayer> opponent_;
};

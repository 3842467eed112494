#pragma once

#include <functional>

#include "game/display/PageFrame/TowerKind.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// One upgrade level of a hero's tower, and whether the player has built it.
class CSlotAdvanceTower : public Clip {
public:
    explicit CSlotAdvanceTower(const ArtNode& art);

    enum State {
        STATE_DISABLE, ///< an earlier level must be built first
        STATE_CANDO,   ///< can be built now
        STATE_ENABLE,  ///< built
    };

    void Build(const TowerKind& tower, State state, bool is_latest);
    void Clean();
    void playUpgrade(); ///< plays the animation for a level that was just built

    const TowerKind& tower() const { return tower_; }
    State state() const { return mState; }

    std::function<void(CSlotAdvanceTower& cell)> picked;
    void select(bool selected) { instSelect.visible = selected; }

private:
    void holdEffect(); ///< stops the animation at its last frame

    DisplayObject& instAdvanceBg = part("instAdvanceBg");
    DisplayObject& instDisableBg = part("instDisableBg");
    DisplayObject& instNormalBg = part("instNormalBg");
    DisplayObject& instlblComplete = part("instlblComplete");
    DisplayObject& instCurBg = part("instCurBg");
    DisplayObject& instSelect = part("instSelect");
    Clip& instEffect1 = part("instEffect1");
    Clip& instEffect2 = part("instEffect2");
    Clip& instPos = part("instPos");

    TowerKind tower_;
    State mState = STATE_DISABLE;
};

/*
 * Shows one upgrade level as a cell whose backgrounds follow its state. `Build` starts from the
 * blank cell that `Clean` leaves and switches on what the state needs. `playUpgrade` starts two
 * effects and a frame handler, and `holdEffect` freezes them and removes that handler.
 */
#include "game/display/CSlotAdvanceTower.h"

#include "game/common/SoundControl.h"

const Announce<CSlotAdvanceTower> announced;

namespace {

constexpr int effect_end = 80;

} // namespace

CSlotAdvanceTower::CSlotAdvanceTower(const ArtNode& art) : Clip(art)
{
    Clean();
    onClick([this] {
        // A cell whose tower level is 0 ignores taps. `picked` must be set before a built cell is
        // tapped.
        if (tower_.level > 0) picked(*this);
    });
}

void CSlotAdvanceTower::Clean()
{
    tower_ = {};
    instPos.removeAll();
    // A cell that is reused during the effect must not keep its handler running.
    off(On::Frame, {this, &CSlotAdvanceTower::holdEffect});
    for (DisplayObject* part :
         {&instAdvanceBg, &instDisableBg, &instNormalBg, &instlblComplete, &instCurBg, &instSelect,
          static_cast<DisplayObject*>(&instEffect1), static_cast<DisplayObject*>(&instEffect2)})
        part->visible = false;
    instEffect1.stopAt(1);
    instEffect2.stopAt(1);
}

void CSlotAdvanceTower::Build(const TowerKind& tower, State state, bool is_latest)
{
    Clean();
    tower_ = tower;
    mState = state;
    if (const auto drawing = tower.draw()) instPos.add(drawing);
    instDisableBg.visible = state == STATE_DISABLE;
    instAdvanceBg.visible = state == STATE_CANDO;
    instNormalBg.visible = instlblComplete.visible = state == STATE_ENABLE;
    instCurBg.visible = is_latest;
}

// Changes the look alone; `mState` keeps the value from the last `Build`.
void CSlotAdvanceTower::playUpgrade()
{
    SoundControl::play("tower_upgrade");
    instlblComplete.visible = instCurBg.visible = false;
    for (Clip* effect : {&instEffect1, &instEffect2}) {
        effect->visible = true;
        effect->playFrom(1);
    }
    onFrame({this, &CSlotAdvanceTower::holdEffect});
}

void CSlotAdvanceTower::holdEffect()
{
    // Only the first effect is checked, and both are stopped with it. A frame beyond 80 also ends
    // the wait and is set back to 80.
    if (instEffect1.frame() < effect_end) return;
    instEffect1.stopAt(effect_end);
    instEffect2.stopAt(effect_end);
    off(On::Frame, {this, &CSlotAdvanceTower::holdEffect});
}

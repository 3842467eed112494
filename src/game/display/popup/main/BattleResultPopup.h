#pragma once

#include "game/data/BattleResult.h"
#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/popup/Popup.h"

/// What a battle of the arena, the dungeon or the raid has brought. However it is closed, it leads back to where the
/// battle was begun. Its art names what it shows: "text_gold", "text_exp" and "text_medal" where they are told.
class BattleResultPopup : public With<Popup, BattleResult> {
public:
    using With::With;

    void onCreated() override;
    void onActivated(BattleResult result) override;
    void onDeactivated() override;

protected:
    virtual void refresh() {} ///< what the battle has changed, for the page that it leads back to

    BattleResult result_;

private:
    CSlotAssetBundle& instSlotBundle = part("instGains.instSlotBundle");
};

#pragma once

#include "game/data/BattleResult.h"
#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/popup/Popup.h"

/// What a battle of the arena, the dungeon or the raid has brought. However it is closed, it leads back to where the
/// battle was begun. Its art holds the button "btn_ok" and, as "instGains", the symbol CBattleGains.
class BattleResultPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(BattleResult result);
    void onDeactivated() override;

protected:
    virtual void refresh() {}         ///< what the battle has changed, for the page that it leads back to
    virtual std::string hint() const; ///< stands where nothing was found
    void showHint();

    BattleResult result_;

private:
    bool hasFound() const;

    CSlotAssetBundle& instSlotBundle = part("instGains.instSlotBundle");
};

#pragma once

#include "game/data/BattleResult.h"
#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/popup/Popup.h"

/// The base of the popups with the result of a battle in the arena, the dungeon or the raid. After the popup has
/// closed, the player sees the screen from which the battle was started. The layout file has to contain the button
/// "btn_ok" and a `CBattleGains` with the name "instGains".
class BattleResultPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(BattleResult result);
    void onDeactivated() override;

protected:
    virtual void refresh() {}         ///< called when the popup closes; reloads data that the battle has changed
    virtual std::string hint() const; ///< returns the text that is shown if the battle has brought no items
    void showHint();

    BattleResult result_;

private:
    bool hasFound() const;

    CSlotAssetBundle& instSlotBundle = part("instGains.instSlotBundle");
};

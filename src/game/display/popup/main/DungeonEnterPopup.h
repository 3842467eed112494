#pragma once

#include "game/data/bean/Dungeon.h"
#include "game/display/PageBattle/CBTGoBattlePVP.h"
#include "game/display/Tooltip/CellTips.h"
#include "game/display/popup/Popup.h"

/// A floor of the dungeon before the battle: its guardian, the guardian's remaining strength, and the reward.
class DungeonEnterPopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::shared_ptr<Dungeon>& dungeon);

    void onCreated() override;
    void onActivated(std::shared_ptr<Dungeon> dungeon);
    void onChanged() override;

private:
    void showFloor(const DungeonModel& floor);
    void showReward(const DungeonModel& floor);
    void challenge();

    CBTGoBattlePVP& instBtnBattle = part("instBtnBattle");
    CSlotAsset& instSlot = part("instSlot");
    CellTips tips_{*this};
    std::shared_ptr<Dungeon> dungeon_;
};

#pragma once

#include "game/Ui.h"
#include "game/data/CReward.h"
#include "game/display/Slot/CSlotWonBundle.h"
#include "game/display/popup/Popup.h"

/// Shows the items that the player has just received, four at a time.
class PackageItemPopup : public Popup {
public:
    using Popup::Popup;

    /// Does nothing if `reward` is empty.
    static void load(const std::shared_ptr<CReward>& reward, RewardFor what = RewardFor::Package);

    void onCreated() override;
    void onActivated(std::shared_ptr<CReward> reward, RewardFor what);
    void onDeactivated() override;

private:
    Clip& insMCPackageTitle = part("insMCPackageTitle");
    TextField& lbl_package_pop_text1 = part("lbl_package_pop_text1");
    Button& btn_ok = part("btn_ok");
    Button& btn_reward_ok = part("btn_reward_ok");
    TextField& lbl_package_pop_btn_text1 = part("lbl_package_pop_btn_text1");
    CSlotWonBundle& instSlotBundle = part("instSlotBundle");

    bool is_stored_ = false; ///< whether the storage contains the whole reward
};

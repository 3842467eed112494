#include "game/display/popup/main/PackageItemPopup.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "lib/L.h"

const Announce<PackageItemPopup> announced{{.key = "package_item", .width = 687}};

namespace {

constexpr const char* collect = "UI_POPUP_PREMIUM_IMAGE_BTN_DO_REWARD";

/// The look of the popup for a kind of reward. `title` and `label` are empty if the layout file contains the texts.
struct Look {
    RewardFor what;
    int frame; ///< animation frame with the ribbon behind the title
    const char *title, *label;
    bool is_golden = true;
    int ostrel_frame = 0; ///< replaces `frame` in the edition for the streaming platform Ostrel; 0 if `frame` stays
};

constexpr Look looks[] = {
    {RewardFor::Package, 1, "UI_PAGE_INVENTORY_IMAGE_BTN_TAB_PACKAGE_TAB", "UI_HERO_REBIRTH_POPUP_IMAGE_BTN_NORMAL_OK",
     false},
    {RewardFor::VipDay, 2, "UI_PACKAGE_ITEM_POPUP_TEXT_IMG_TEXT_VIP_DAILY_REWARD", collect, true, 8},
    {RewardFor::VipLevel, 3, "UI_PACKAGE_ITEM_POPUP_TEXT_IMG_TEXT_VIP_REWARD", collect, true, 9},
    {RewardFor::Raid, 5, "UI_BOSS_REWARD_NORMAL_TEXT_MSG_NORMAL_TITLE", collect},
    {RewardFor::RaidEnd, 6, "UI_PACKAGE_ITEM_POPUP_TEXT_MSG_LAST_REWARD_TITLE", collect},
    {RewardFor::Event, 7, "", "", false},
    {RewardFor::Conquest, 10, "", ""},
    {RewardFor::League, 4, "UI_REWARD_POPUP_TEXT_TITLE", collect}, // also used for all other kinds of rewards
};

const Look& lookOf(RewardFor what)
{
    return *std::find_if(std::begin(looks), std::end(looks) - 1, [&](const Look& look) { return look.what == what; });
}

} // namespace

void PackageItemPopup::load(const std::shared_ptr<CReward>& reward, RewardFor what)
{
    if (!reward->reward_list.empty()) open<PackageItemPopup>(reward, what);
}

void PackageItemPopup::onCreated()
{
    instSlotBundle.SetSprite(*this);
    for (Button* face : {&btn_ok, &btn_reward_ok})
        onTap(*face, "btn_click1", [this] {
            close();
            if (is_stored_) VolatileBPopup::load(L::g("UI_POPUP_PACKAGE_ITEM_TEXT_MSG_MOVE_TO_STORAGE"));
        });
}

void PackageItemPopup::onActivated(std::shared_ptr<CReward> reward, RewardFor what)
{
    const Look& look = lookOf(what);
    const bool has_own_art = Setting::IS_OSTREL && look.ostrel_frame > 0;
    insMCPackageTitle.stopAt(has_own_art ? look.ostrel_frame : look.frame);
    lbl_package_pop_text1.setText(has_own_art ? "" : L::g(look.title));
    lbl_package_pop_btn_text1.setText(has_own_art ? "" : L::g(look.label));
    btn_ok.visible = !look.is_golden;
    btn_reward_ok.visible = look.is_golden;
    instSlotBundle.Build(reward->reward_list);
    is_stored_ = std::ranges::all_of(reward->reward_list, [](const auto& thing) { return isStored(*thing); });
    part<TextField>("text_things").setText(inWords(*reward));
}

void PackageItemPopup::onDeactivated()
{
    instSlotBundle.Build({});
}

/*
 * Runs the part that all battle results share. `onActivated` stores the result, plays the sound,
 * and writes the gains and either the found items or a hint. Closing the popup lets the subclass
 * reload its data and then returns from the battle to the page it was started from.
 */
#include "game/display/popup/main/BattleResultPopup.h"

#include "game/Setting.h"
#include "game/common/SoundControl.h"
#include "game/data/CReward.h"
#include "game/display/CDrovutil.h"
#include "lib/L.h"

void BattleResultPopup::onCreated()
{
    instSlotBundle.SetSprite(*this);
    instSlotBundle.count = CSlotAsset::Count::Gained;
    onTap(part("btn_ok"), "btn_click1", [this] { close(); });
}

void BattleResultPopup::onActivated(BattleResult result)
{
    constexpr double middle_of_gains = 400;

    // Has to come first: everything below, including the overrides of `hint`, reads `result_`.
    result_ = std::move(result);
    SoundControl::play(result_.is_won ? "win" : "lose");
    const auto write = [this](const char* field, int gained) {
        // A negative gain is written as 0.
        part<TextField>(field).setText(CDrovutil::ConvertTenThousand(std::max(0, gained)));
    };
    write("instGains.text_exp", result_.exp);
    write("instGains.text_gold", result_.gold);
    write("instGains.text_medal", result_.medal);
    instSlotBundle.Build(result_.reward.get());
    instSlotBundle.standAround(middle_of_gains);
    part<DisplayObject>("instGains.instFound").visible = instSlotBundle.visible = hasFound();
    showHint();
}

bool BattleResultPopup::hasFound() const
{
    return result_.reward && !result_.reward->reward_list.empty();
}

void BattleResultPopup::showHint()
{
    // Found items and a hint exclude each other. Subclasses can call this again when the data
    // behind their hint has changed.
    part<TextField>("instGains.text_hint").setText(hasFound() ? "" : hint());
}

std::string BattleResultPopup::hint() const
{
    return result_.is_won ? "" : L::g("UI_POPUP_BATTLE_LOSE_TEXT_MSG_HINT");
}

void BattleResultPopup::onDeactivated()
{
    constexpr std::size_t battles = 6;

    refresh();
    // The battle page is unloaded, and the town's music started, only if a page is present at this
    // level.
    if (const auto page = GameView::level_page_map[battles]) {
        SoundControl::playBgm("bgm_town");
        GameView::unloadPage(*page);
    }
    GameView::loadPage(Setting::IS_OSTREL ? "battle_se" : "battle");
}

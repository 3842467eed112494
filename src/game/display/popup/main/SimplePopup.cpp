/*
 * Shows a message, with or without rewards, and reports its closing. Both `load()` functions lead
 * to `onActivated()`, which stores the callback, and `onDeactivated()` calls it.
 */
#include "game/display/popup/main/SimplePopup.h"

#include "game/data/CReward.h"
#include "game/display/GameView.h"
#include "game/display/Slot/CSlotWonBundle.h"

const Announce<SimplePopup> announced{{.key = "simple", .always_open = true}};

void SimplePopup::load(const std::string& message, std::function<void()> callback, int mode)
{
    open<SimplePopup>(message, std::move(callback), mode);
}

void SimplePopup::load(const std::string& message, const CReward& won, std::function<void()> callback)
{
    // Messages with rewards are always shown as markup, since this overload takes no `mode`.
    open<SimplePopup>(message, std::move(callback), markup, won.reward_list);
}

void SimplePopup::onCreated()
{
    if (instWon) instWon->part<CSlotWonBundle>("instSlotBundle").SetSprite(*this);
    onTap(btn_ok, "btn_click1", [this] { close(); });
}

void SimplePopup::onActivated(std::string message, std::function<void()> callback, int mode,
                              std::vector<std::shared_ptr<RewardObject>> won)
{
    if (mode == plain)
        text_message.showPlain(message);
    else
        text_message.showMarkup(message);
    ok_callback = std::move(callback);
    if (!instWon) return;
    // Frame 1 is for a message without rewards, frame 2 for one with them.
    stopAt(won.empty() ? 1 : 2);
    instWon->part<CSlotWonBundle>("instSlotBundle").Build(won);
    instWon->part<TextField>("text_things").setMarkup(message);
}

void SimplePopup::onDeactivated()
{
    // The local copy keeps the function alive while it runs, even if the call assigns a new
    // `ok_callback`.
    if (const auto callback = ok_callback) callback();
}

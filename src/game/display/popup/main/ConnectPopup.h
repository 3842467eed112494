#pragma once

#include <map>

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// The retry popup, shown after answers were lost. Each failed request moves the popup above all other popups. When the
/// popup closes, all failed requests are sent again, in the order in which the player has acted: first those that were
/// sent before, then those that had to wait for them.
class ConnectPopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::string& message, std::function<void()> retry, bool was_sent = true);
    static void drop(); ///< closes the popup without sending the requests
    static bool waits() { return !get<ConnectPopup>()->retries.empty(); }

    void onCreated() override;
    void onActivated(std::string message);
    void onDeactivated() override;

private:
    Button& btn_ok = part("btn_ok");
    MessageText text_message{part("text_message")};
    /// By whether the request had to wait. Empty while the popup is closed.
    std::multimap<bool, std::function<void()>> retries;
};

#pragma once

#include <vector>

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// The retry popup, shown after answers were lost. Each failed request moves the popup above all other popups. When the
/// popup closes, all failed requests are sent again.
class ConnectPopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::string& message, std::function<void()> retry);
    static bool waits() { return !get<ConnectPopup>()->retries.empty(); }

    void onCreated() override;
    void onActivated(std::string message);
    void onDeactivated() override;

private:
    Button& btn_ok = part("btn_ok");
    MessageText text_message{part("text_message")};
    std::vector<std::function<void()>> retries; ///< empty while the popup is closed
};

#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

class CReward;
struct RewardObject;

/// A message with one button. `callback` is called when the popup closes, also if the back key closes it. The rewards
/// in `won` are shown above the message.
class SimplePopup : public Popup {
public:
    using Popup::Popup;

    static constexpr int markup = 0, ///< `mode` of messages that contain markup
        plain = 10;                  ///< `mode` of messages that are shown as plain text

    static void load(const std::string& message, std::function<void()> callback = {}, int mode = markup);
    static void load(const std::string& message, const CReward& won, std::function<void()> callback = {});

    void onCreated() override;
    void onActivated(std::string message, std::function<void()> callback, int mode,
                     std::vector<std::shared_ptr<RewardObject>> won);
    void onDeactivated() override;

private:
    Button& btn_ok = part("btn_ok");
    MessageText text_message{part("text_message")};
    const Clip* instWon = dynamic_cast<const Clip*>(findPart("instWon")); ///< null if the layout shows no rewards
    std::function<void()> ok_callback;
};

#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"

/// A question. Its callback runs for OK alone, while the question is still open.
class DecidePopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::string& question, std::function<void()> callback);

    void onCreated() override;
    void onActivated(const Arguments& arguments) override; ///< question, callback

protected:
    virtual void onRefused() {}

private:
    Button& btn_ok = part("btn_ok");
    Button& btn_cancel = part("btn_cancel");
    MessageText text_message{part("text_message")};
    std::function<void()> ok_callback;
};

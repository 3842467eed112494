/*
 * Shows a text and runs the caller's callback after the player confirms.
 */
#include "game/display/popup/main/PubEventDescPopup.h"

#include "game/data/Value.h"

const Announce<PubEventDescPopup> announced{{.key = "pub_event"}};

void PubEventDescPopup::onCreated()
{
    onTap(part("btn_ok"), "btn_click2", [this] {
        close();
        // `then_` is emptied before the call, so the callback runs once and may open this popup
        // again with another.
        if (const auto then = std::exchange(then_, {})) then();
    });
}

void PubEventDescPopup::onActivated(std::function<void()> then)
{
    then_ = std::move(then);
    part<TextField>("text_desc").setText(Value::getString("ValuePubEventDesc"));
}

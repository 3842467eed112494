#include "game/display/popup/main/DecidePopup.h"

#include "game/display/GameView.h"

const Announce<DecidePopup> announced{{.key = "decide"}};

void DecidePopup::load(const std::string& question, std::function<void()> callback)
{
    open<DecidePopup>(question, std::move(callback));
}

void DecidePopup::onCreated()
{
    onTap(btn_ok, "get_some", [this] {
        if (const auto callback = ok_callback) callback();
        close();
    });
    onTap(btn_cancel, "btn_click2", [this] {
        onRefused();
        close();
    });
}

void DecidePopup::onActivated(std::string question, std::function<void()> callback)
{
    text_message.showMarkup(question);
    ok_callback = std::move(callback);
}

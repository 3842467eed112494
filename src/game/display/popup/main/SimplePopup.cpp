#include "game/display/popup/main/SimplePopup.h"

#include "game/display/GameView.h"

const Announce<SimplePopup> announced{{.key = "simple"}};

void SimplePopup::load(const std::string& message, std::function<void()> callback, int mode)
{
    open<SimplePopup>(message, std::move(callback), mode);
}

void SimplePopup::onCreated()
{
    onTap(btn_ok, "btn_click1", [this] { close(); });
}

void SimplePopup::onActivated(std::string message, std::function<void()> callback, int mode)
{
    mode == plain ? text_message.showPlain(message) : text_message.showMarkup(message);
    ok_callback = std::move(callback);
}

void SimplePopup::onDeactivated()
{
    if (const auto callback = ok_callback) callback();
}

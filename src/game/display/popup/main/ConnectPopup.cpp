#include "game/display/popup/main/ConnectPopup.h"

#include "game/common/SoundControl.h"
#include "game/display/GameView.h"

const Announce<ConnectPopup> announced("game.display.popup.main.ConnectPopup");

void ConnectPopup::load(const std::string& message, std::function<void()> retry)
{
    auto& retries = get<ConnectPopup>("connect")->retries;
    retries.push_back(std::move(retry));
    if (retries.size() == 1) GameView::loadPopup("connect", message);
}

void ConnectPopup::onCreated()
{
    btn_ok.onClick([this] {
        SoundControl::play("btn_click1");
        close();
    });
}

void ConnectPopup::onActivated(const Arguments& arguments)
{
    text_message.showMarkup(arguments.text(0));
}

void ConnectPopup::onDeactivated()
{
    for (const auto& retry : std::exchange(retries, {})) retry();
}

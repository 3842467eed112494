#include "game/display/popup/main/DecidePopup.h"

#include "game/common/SoundControl.h"
#include "game/display/GameView.h"

const Announce<DecidePopup> announced("game.display.popup.main.DecidePopup");

void DecidePopup::load(const std::string& question, std::function<void()> callback)
{
    GameView::loadPopup("decide", question, std::move(callback));
}

void DecidePopup::onCreated()
{
    btn_ok.onClick([this] {
        SoundControl::play("get_some");
        if (const auto callback = ok_callback) callback();
        close();
    });
    btn_cancel.onClick([this] {
        SoundControl::play("btn_click2");
        onRefused();
        close();
    });
}

void DecidePopup::onActivated(const Arguments& arguments)
{
    text_message.showMarkup(arguments.text(0));
    ok_callback = arguments.call(1);
}

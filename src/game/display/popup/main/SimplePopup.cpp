#include "game/display/popup/main/SimplePopup.h"

#include "game/common/SoundControl.h"
#include "game/display/GameView.h"

const Announce<SimplePopup> announced("game.display.popup.main.SimplePopup");

void SimplePopup::load(const std::string& message, std::function<void()> callback)
{
    GameView::loadPopup("simple", message, std::move(callback));
}

void SimplePopup::onCreated()
{
    btn_ok.onClick([this] {
        SoundControl::play("btn_click1");
        close();
    });
}

void SimplePopup::onActivated(const Arguments& arguments)
{
    if (arguments.number(2) == plain_mode)
        text_message.showPlain(arguments.text(0));
    else
        text_message.showMarkup(arguments.text(0));
    ok_callback = arguments.call(1);
}

void SimplePopup::onDeactivated()
{
    if (const auto callback = ok_callback) callback();
}

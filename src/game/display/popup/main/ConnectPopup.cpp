/*
 * Collects the failed requests and sends them again when the popup closes. Each new failure closes
 * and reopens the popup with the whole collection, and `drop` is the way to close it without
 * sending.
 */
#include "game/display/popup/main/ConnectPopup.h"

#include "game/display/GameView.h"

const Announce<ConnectPopup> announced{{.key = "connect", .above_effects = true}};

void ConnectPopup::load(const std::string& message, std::function<void()> retry, bool was_sent)
{
    const auto popup = get<ConnectPopup>();
    // Copied before `drop`, which empties the popup's own map.
    auto retries = popup->retries;
    drop();
    // `false` sorts before `true`, so requests already sent come first. Those with an equal key
    // keep the order in which they were added.
    retries.emplace(!was_sent, std::move(retry));
    popup->retries = std::move(retries);
    open<ConnectPopup>(message);
}

void ConnectPopup::drop()
{
    const auto popup = find<ConnectPopup>();
    if (!popup) return;
    popup->retries.clear(); // first, because `close()` would send the requests in it
    popup->close();
}

void ConnectPopup::onCreated()
{
    onTap(btn_ok, "btn_click1", [this] { close(); });
}

void ConnectPopup::onActivated(std::string message)
{
    text_message.showMarkup(message);
}

void ConnectPopup::onDeactivated()
{
    // The map is emptied before the first retry, so a request that fails at once is added to a
    // fresh map and not to the one being iterated.
    for (const auto& [waited, retry] : std::exchange(retries, {})) retry();
}

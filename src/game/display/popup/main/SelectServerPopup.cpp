/*
 * Lists the servers and hands the id of the tapped one to the caller's callback, after closing
 * itself.
 */
#include "game/display/popup/main/SelectServerPopup.h"

#include "game/display/PageTitle/ServerSlot.h"
#include "game/logic/LoginServer.h"

const Announce<SelectServerPopup> announced{{.key = "select_server", .back_key = false}};

void SelectServerPopup::onActivated(Then<int> chosen)
{
    chosen_ = std::move(chosen);
    list.fill(LoginServer::getServerList(), [this](ServerSlot& row, const std::shared_ptr<Server>& server) {
        row.Build(server);
        row.setFunc([this](int server_id) { choose(server_id); });
    });
    list.toTop();
}

void SelectServerPopup::choose(int server_id)
{
    // Moved into a local variable, so the callback stays intact while it runs, even if reopening
    // the popup stores a new one in `chosen_`.
    const auto chosen = std::move(chosen_);
    close(); // must come first, because `chosen` can open this popup again
    chosen(server_id);
}

#include "game/display/popup/main/SelectServerPopup.h"

#include "game/display/page/top/TitlePage.h"
#include "game/logic/LoginServer.h"

const Announce<SelectServerPopup> announced{{.key = "select_server", .back_key = false}};

void SelectServerPopup::onActivated()
{
    list.fill(LoginServer::getServerList(), [this](ServerSlot& row, const std::shared_ptr<Server>& server) {
        row.Build(server);
        row.setFunc([this](int server_id) { choose(server_id); });
    });
    list.toTop();
}

void SelectServerPopup::choose(int server_id)
{
    close(); // first, as a refused choice opens the list again
    if (const auto title = Page::find<TitlePage>()) title->loginSelectServer(server_id);
}

#include "game/display/popup/main/SelectServerPopup.h"

#include "game/display/GameView.h"
#include "game/display/page/top/TitlePage.h"
#include "game/logic/LoginServer.h"

const Announce<SelectServerPopup> announced{{.key = "select_server", .back_key = false}};

namespace {

constexpr int view_width = 770, view_height = 340, first_y = 10, step_y = 100;

} // namespace

void SelectServerPopup::onCreated()
{
    scroll = std::make_shared<ScrollObject>();
    scroll->setNewBarPos(145, 348);
    scroll->init(view_width, view_height, true, &bar);
    instPos.add(scroll);
    for (const auto& server : LoginServer::getServerList()) {
        const auto slot = Classes::make<ServerSlot>();
        slot->setFunc([this](int server_id) {
            close(); // first, as a refused choice opens the list again
            if (const auto title = Page::find<TitlePage>()) title->loginSelectServer(server_id);
        });
        slot->Build(server);
        slot->y = first_y + step_y * double(slots.size());
        slots.push_back(slot);
    }
}

void SelectServerPopup::onActivated()
{
    scroll->mc->removeAll();
    for (const auto& slot : slots) scroll->mc->add(slot);
    scroll->fillBack();
    scroll->resize();
    scroll->gotoTop(true);
}

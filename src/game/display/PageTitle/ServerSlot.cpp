/*
 * Shows a server's name, status and extra text, and passes its ID to the function from `setFunc()`
 * when a button is tapped. Both buttons share one handler, which does nothing until `setFunc()`
 * and `Build()` have run.
 */
#include "game/display/PageTitle/ServerSlot.h"

#include "game/display/onTap.h"
#include "lib/L.h"

const Announce<ServerSlot> announced;

namespace {

constexpr std::uint32_t status_colors[] = {0xffffff, 0x3ffe2b, 0xfe2b2b, 0xfe2b2b, 0xfeed2b};

} // namespace

ServerSlot::ServerSlot(const ArtNode& art) : Clip(art)
{
    for (Button* button : {&btn_connect, &btn_server_select})
        onTap(*button, "btn_click1", [this] {
            if (choose && server) choose(server->id);
        });
}

// `shown` must not be null.
void ServerSlot::Build(std::shared_ptr<Server> shown, Mode mode)
{
    server = std::move(shown);
    text_name.setText(server->name);
    // Codes 0 to 4 have a color. With another code, the text keeps the color it had before.
    if (server->status_code >= 0 && server->status_code < int(std::size(status_colors)))
        text_status.setColor(status_colors[server->status_code]);
    text_status.setText(server->status_str);
    text_etc.setMarkup(server->extra_str);
    text_last.setText(server->login_at > 0 ? L::g("UI_TITLE_TEXT_MSG_LOGIN_LAST") : "");
    btn_connect.visible = mode == List;
    // A closed server's button looks disabled, but a tap still shows why the server is closed.
    part<DisplayObject>("instClosed").visible = server->state != 1;
    btn_server_select.visible = mode == OwnServer;
}

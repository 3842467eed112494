#pragma once

#include "game/data/bean/Guild.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// A guild member in the lobby, with buttons to send and to take gifts. A tap beside the buttons shows the member's
/// details.
class CSlotGuildPlayer : public Clip {
public:
    explicit CSlotGuildPlayer(const ArtNode& art);

    void Build(const std::shared_ptr<GuildMember>& member);

private:
    void updateRemain();

    Button& btn_recv = part("btn_recv");
    Button& btn_send = part("btn_send");
    std::shared_ptr<GuildMember> member_;
    Registration ticks_;
};

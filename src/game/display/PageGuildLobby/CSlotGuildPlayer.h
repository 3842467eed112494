#pragma once

#include "game/data/bean/Guild.h"
#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/TextField.h"

/// A member in the guild's lobby, with the gifts that go to him and come from him. A tap beside them tells more.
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

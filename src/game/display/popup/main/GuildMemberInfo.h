#pragma once

#include "game/data/bean/Guild.h"
#include "game/display/popup/Popup.h"

/// A member of the guild, and what the player may do with his place in it.
class GuildMemberInfo : public With<Popup, std::shared_ptr<GuildMember>> {
public:
    using With::With;

    static void load(const std::shared_ptr<GuildMember>& member);

    void onCreated() override;
    void onActivated(std::shared_ptr<GuildMember> member) override;
    void onChanged() override { BuildActivated(); }

private:
    void BuildActivated();
    void offerActions(bool is_absent);

    std::shared_ptr<GuildMember> member_;
};

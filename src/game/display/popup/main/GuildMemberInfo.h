#pragma once

#include "game/data/bean/Guild.h"
#include "game/display/popup/Popup.h"

/// A member of the guild. Offers actions such as promoting the member, if the player is the guild's master or vice
/// master.
class GuildMemberInfo : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<GuildMember> member);
    void onChanged() override { BuildActivated(); }

private:
    void BuildActivated();
    void offerActions(bool is_absent);

    std::shared_ptr<GuildMember> member_;
};

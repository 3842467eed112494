#pragma once

#include "game/data/bean/Guild.h"
#include "game/display/popup/Popup.h"

/// Describes a guild and offers one action: to join the guild, to leave it, or to dissolve it.
class GuildDetailInfoPopup : public Popup {
public:
    using Popup::Popup;

    enum Mode { Join = 0, Leave = 10, Dissolve = 20 };

    void onCreated() override;
    void onActivated(std::shared_ptr<Guild> guild, Mode mode);
    /// Updates the guild's data. After a refused request to join, the popup shows whether the guild is full or locked.
    void onChanged() override;

private:
    void Build();
    void join();
    void decide(const char* question, void (*action)());

    std::shared_ptr<Guild> guild_;
    Mode mode_ = Join;
};

#pragma once

#include "game/data/bean/Guild.h"
#include "game/display/popup/Popup.h"

/// What a guild is like, and the one thing that the player can do with it: join it, leave it, or dissolve his own.
class GuildDetailInfoPopup : public Popup {
public:
    using Popup::Popup;

    enum Mode { Join = 0, Leave = 10, Dissolve = 20 };

    void onCreated() override;
    void onActivated(std::shared_ptr<Guild> guild, Mode mode);
    void onChanged() override; ///< who was refused sees why: it is full by now, or has got a lock

private:
    void Build();
    void join();
    void decide(const char* question, void (*action)());

    std::shared_ptr<Guild> guild_;
    Mode mode_ = Join;
};

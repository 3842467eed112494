#pragma once

#include "game/data/bean/Guild.h"
#include "game/display/popup/Popup.h"

/// What a guild is like, and the one thing that the player can do with it: join it, leave it, or dissolve his own.
class GuildDetailInfoPopup : public With<Popup, std::shared_ptr<Guild>, int> {
public:
    using With::With;

    enum Mode { Join = 0, Leave = 10, Dissolve = 20 };

    static void load(const std::shared_ptr<Guild>& guild, Mode mode = Join);

    void onCreated() override;
    void onActivated(std::shared_ptr<Guild> guild, int mode) override;

private:
    void join();
    void decide(const char* question, void (*action)());

    std::shared_ptr<Guild> guild_;
};

#pragma once

#include "lib/Updater.h"
#include "platform/Button.h"
#include "platform/Clip.h"
#include "platform/TextField.h"

/// Updates the badges and countdowns on the town's buttons. They show running events, and rewards or news for the
/// player.
class FrameBadges {
public:
    explicit FrameBadges(Clip& frame);

    void Build();

private:
    void watchCountdowns();
    void buildActionPoints();
    void buildRaid();
    void buildEventFirst();
    void buildGolden();
    void buildPremium();
    void buildBuffs();
    void buildQuests();
    void buildMail();
    void buildNew();
    void buildEvents();
    void buildConquests();

    DisplayObject& part(const char* name) const { return frame_.part(name); }
    TextField& text(const char* name) const { return frame_.part(name); }

    Clip& frame_;
    bool golden_plays_ = false;
    std::vector<Registration> countdowns_;
};

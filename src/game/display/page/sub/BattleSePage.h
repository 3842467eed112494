#pragma once

#include "game/display/page/sub/BattlePage.h"

/// The battle menu in the edition for the streaming platform (Ostrel). It also leads to the conquests.
class BattleSePage : public BattlePage {
public:
    using BattlePage::BattlePage;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
};

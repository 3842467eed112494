#pragma once

#include "game/display/page/sub/BattlePage.h"

/// The battle menu of the streaming platform's edition. It also leads to the conquests.
class BattleSePage : public BattlePage {
public:
    using BattlePage::BattlePage;

    void onCreated() override;
    void onChanged() override;
};

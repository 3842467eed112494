#pragma once

#include "game/display/page/sub/BattlePage.h"

/// The battle lobby of the streaming platform's edition, whose conquests are open.
class BattleSePage : public BattlePage {
public:
    using BattlePage::BattlePage;

    void onCreated() override;
    void onChanged() override;
};

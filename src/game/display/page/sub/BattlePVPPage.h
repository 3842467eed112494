#pragma once

#include "game/common/BattleEngine.h"
#include "game/data/BattleResult.h"
#include "game/display/page/Page.h"

/// The screen for battles whose result the server has already decided: in the arena, the dungeon and the raid. An
/// engine replays the battle, then the result is shown.
class BattlePVPPage : public Page {
public:
    using Page::Page;

    /// Opens the page, or only the popup with the result if the battle isn't replayed.
    static void load(const BattleResult& result, const Element& answer);

    void onCreated() override;
    void onActivated(BattleResult result, Element answer);

private:
    void onBattleEnd();

    std::shared_ptr<BattleEngine> engine_; ///< null if the engine's module is missing; then only the result is shown
    Registration end_;
    BattleResult result_;
};

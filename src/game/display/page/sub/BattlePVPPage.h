#pragma once

#include "game/common/BattleEngine.h"
#include "game/data/BattleResult.h"
#include "game/display/page/Page.h"

/// The screen of every battle that the server has decided: in the arena, in the dungeon, against the raid's boss. Its
/// engine plays it, then the result follows.
class BattlePVPPage : public Page {
public:
    using Page::Page;

    /// Leads to the result at once when there is nothing to replay.
    static void load(const BattleResult& result, const Element& answer);

    void onCreated() override;
    void onActivated(BattleResult result, Element answer);

private:
    void onBattleEnd();

    std::shared_ptr<BattleEngine> engine_; ///< null when its module is missing: the result is known all the same
    Registration end_;
    BattleResult result_;
};

#pragma once

#include "game/data/bean/Raid.h"
#include "game/display/PageBattle/CBattleMenu.h"
#include "game/display/PageBossRaid/CGuageBossHP.h"
#include "game/display/PageBossRaid/CUIRank.h"
#include "game/display/page/Page.h"

/// The boss raid: the boss or the date of the next raid, the players who have done the most damage, and the rewards.
class BattleBossRaidPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

private:
    void BuildState(Raid::Status status);
    void BuildBoss();
    void BuildClocks();
    void tellEnd();
    void attack() const;

    CBattleMenu& instMenu = part("instMenu");
    CUIRank& instUIRank = part("instUIRank");
    CGuageBossHP& instBossHP = part("instBossHP");
    Button& btn_detail = part("btn_detail");
    Registration rp_ticks, raid_ticks;
    bool has_told_end = false; ///< whether the open page has told the player that the raid is over
    int known_answers = 0;     ///< how many answers about the raid had arrived when the page was opened
};

#pragma once

#include "game/display/PageBattle/CBTGoBattlePVP.h"
#include "game/display/PageBossRaid/CGuageBossHP.h"
#include "game/display/PageBossRaid/CShake.h"
#include "game/display/PageBossRaid/CUIRank.h"
#include "game/display/page/Page.h"
#include "platform/Scroll.h"

/// The running raid: the boss's health, the players' latest attacks, and the button that starts a battle.
class BossRaidEnterPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void BuildLog();
    void BuildClocks();
    void attack() const;
    void strike(std::int64_t damage); ///< shows the damage of a player's attack

    CGuageBossHP& instBossHP = part("instBossHP");
    CUIRank& instUIRank = part("instUIRank");
    CBTGoBattlePVP& btn_ok = part("btn_ok");
    Bitmap& instRsc = part("instRsc");
    TextField& text_blow = part("text_blow");
    Scroll& instUILog = part("instUILog");
    CShake mShake{instRsc};
    Registration rp_ticks, rest_ticks;
    bool has_met_boss = false; ///< whether the raid was running when the page was last updated
};

/*
 * Keeps the view of a raid current and starts the player's battle. onChanged() redraws the boss,
 * the ranks, the log and the clocks, and closes the page once a raid that it saw running has
 * stopped. Between those redraws, two countdowns in RaidData::player_raid call BuildClocks()
 * directly, so the times and the attack button stay right. BuildLog() passes the newest attack to
 * strike(), whose shake advances with every frame.
 */
#include "game/display/page/sub/BossRaidEnterPage.h"

#include "game/data/GameData.h"
#include "game/data/RaidData.h"
#include "game/data/bean/Pvp.h"
#include "game/display/CDrovutil.h"
#include "game/display/PageBossRaid/Boss.h"
#include "game/display/page/sub/BattlePVPPage.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/RaidLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Animation.h"

const Announce<BossRaidEnterPage> announced{{.key = "bossraid_enter", .level = 5}};

void BossRaidEnterPage::onCreated()
{
    onTap(btn_ok.btn, "btn_click1", [this] { attack(); });
    onFrame([this] { mShake.UpdateShake(); });
}

void BossRaidEnterPage::onActivated()
{
    rp_ticks = RaidData::player_raid.rp_update_remain.watch({this, &BossRaidEnterPage::BuildClocks});
    rest_ticks = RaidData::player_raid.delayup_remain.watch({this, &BossRaidEnterPage::BuildClocks});
    // Forgets the previous visit. Otherwise, reopening the page after a raid has ended could close
    // it at once.
    has_met_boss = false;
    onChanged();
}

void BossRaidEnterPage::onChanged()
{
    const Raid& raid = RaidData::raid;
    // The exchange below stores this status and returns the previous one. Going from true to false
    // closes the page, while a page that was opened with no raid running stays open.
    const bool is_here = RaidData::getStatus() == Raid::Running;
    // Close this page when the raid ends. The page below shows the result.
    if (std::exchange(has_met_boss, is_here) && !is_here) return close();

    const Boss boss = Boss::now();
    boss.show(part("instLair"), instRsc);
    part<TextField>("text_boss_name").setText(boss.name);
    part<TextField>("text_boss_level").setText(L::g("UI_TEXT_LEVEL", raid.boss_level));
    part<TextField>("text_hp").setText(StringUtil::commaInt(raid.event_hp));
    part<TextField>("text_total_power").setText(StringUtil::commaInt(raid.boss_power));
    instBossHP.Build();
    instUIRank.Build();
    btn_ok.Build(Battle::BossRaid);
    BuildLog();
    BuildClocks();
}

/// Lists the latest attacks, the newest at the bottom. A new attack shakes the boss.
void BossRaidEnterPage::BuildLog()
{
    const auto& log = RaidData::getLogList();
    std::string lines;
    // The log starts with the newest attack, so it is read backwards. The players' names are
    // escaped because the result is set as markup.
    for (auto blow = log.rbegin(); blow != log.rend(); ++blow)
        lines +=
            (lines.empty() ? "" : "<br>") + ("[" + CDrovutil::ConvertAgeString(blow->time) + "] ") +
            L::g("UI_PAGE_RAID_ENTER_TEXT_MSG_BROADCAST_DAMAGE", StringUtil::escapeMarkup(blow->name), blow->point);
    part<Panel>("log_ground").visible = !lines.empty();
    instUILog.part<TextField>("text_log").setMarkup(lines);
    instUILog.scrollTo(instUILog.end());
    // While the boss is still shaking, the counter isn't reset, so a later redraw shows the
    // attack. Several new attacks give a single blow with the damage of the newest. A counter
    // above 0 requires a log that isn't empty, because front() is read below.
    if (RaidData::raid.log_new_count == 0 || mShake.isShake()) return;
    RaidData::raid.log_new_count = 0;
    strike(log.front().point);
}

void BossRaidEnterPage::strike(std::int64_t damage)
{
    constexpr double begins = 250, rises = 110;

    mShake.StartShake();
    text_blow.setText("-" + StringUtil::commaInt(damage));
    // The last animation left the text faded out at 250 - 110 = 140, so position and alpha are
    // reset before it starts again.
    text_blow.y = begins;
    text_blow.alpha = 1;
    animate(text_blow, {.y = begins - rises, .alpha = 0}, 1.4);
}

void BossRaidEnterPage::BuildClocks()
{
    const PlayerRaid& own = RaidData::player_raid;
    const int remain = own.rp_update_remain.count, rests = own.delayup_remain.count;
    part<TextField>("text_rp").setText(StringUtil::outOf(own.rp, own.max_rp));
    part<TextField>("text_rp_time").setText(remain > 0 ? CDrovutil::ConvertTimeMinSecString(remain) : "");
    part<DisplayObject>("insBtnRemain").visible = rests > 0;
    part<TextField>("insBtnRemain.text_remain").setText(CDrovutil::ConvertTimeMinSecString(rests));
    // onChanged() calls this method after btn_ok.Build(), so the rest time has the final say on
    // whether the button works.
    btn_ok.btn.enable(rests <= 0);
}

void BossRaidEnterPage::attack() const
{
    // A battle needs at least one hero in the line-up, so an empty one ends here with a message.
    if (GameData::player_pvp.IsEmptyAll())
        return SimplePopup::load(L::g("UI_PAGE_RAID_ENTER_TEXT_SIMPLE_POPUP_NO_HERO"));
    RaidLogic::onRaidBattle(BattlePVPPage::load);
}

/*
 * Runs the boss raid lobby: the boss and its health, the ranking, the clocks, the rewards and the
 * message that a raid has ended. All of it is read from RaidData; onChanged redraws everything,
 * while the countdown watchers redraw just the clocks. The raid's countdown also calls tellEnd,
 * which relies on has_told_end and known_answers, both set on activation. Deactivation restarts
 * the timer that activation stopped.
 */
#include "game/display/page/sub/BattleBossRaidPage.h"

#include "game/data/RaidData.h"
#include "game/display/CDrovutil.h"
#include "game/display/PageBossRaid/Boss.h"
#include "game/display/page/sub/BossRaidEnterPage.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/popup/add/CalendarPopup.h"
#include "game/display/popup/main/BossRaidEndPopup.h"
#include "game/display/popup/main/BossRaidRewardPopup.h"
#include "game/display/popup/main/BossRaidRuleInfoPopup.h"
#include "game/display/popup/main/ConnectPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/RaidLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<BattleBossRaidPage> announced{{.key = "battle_bossraid", .level = 4, .back_to = "frame"}};

namespace {

/// Returns whether a raid has ended. Without a raid, the status can also be `Failed` or `Succeeded`.
bool isOver(Raid::Status status)
{
    return RaidData::getRaidStart() && (status == Raid::Failed || status == Raid::Succeeded);
}

} // namespace

void BattleBossRaidPage::onCreated()
{
    instMenu.ranking = 3;
    onTap(btn_detail, "btn_click1", [this] { attack(); });
    onTap(part("btn_calendar"), "btn_click1", [] { CalendarPopup::load(CalendarPopup::OfRaid); });
    onTap(part("btn_ruleinfo"), "btn_click1", [] { Popup::open<BossRaidRuleInfoPopup>(); });
    onTap(part("btn_reward_normal"), "btn_click1", [] { Popup::open<BossRaidRewardNormalPopup>(); });
    onTap(part("btn_reward_special"), "btn_click1", [] { Popup::open<BossRaidRewardSpecialPopup>(); });
}

void BattleBossRaidPage::onActivated()
{
    constexpr int calliope = 386;

    rp_ticks = RaidData::player_raid.rp_update_remain.watch({this, &BattleBossRaidPage::BuildClocks});
    // Each tick also retries tellEnd(), which gives up while the page is covered or a request is
    // pending. Without the retry, the message would have to wait for the next onChanged().
    raid_ticks = RaidData::raid.update_remain.watch([this] {
        BuildClocks();
        tellEnd();
    });
    // Both fields must be set before onChanged(), because that ends in tellEnd(). With
    // known_answers equal to the current count, this first call can't announce the end of a raid
    // that was already stored.
    has_told_end = false;
    known_answers = RaidData::raid.answers;
    onChanged();
    LevelupDialogPage::welcome(
        "raid", calliope,
        {"UI_BATTLE_BOSS_RAID_PAGE_TEXT_DIALOG_FIRST", "UI_BATTLE_BOSS_RAID_PAGE_TEXT_DIALOG_SECOND"});
    RaidLogic::loadRaidInfoToBossRaidPage();
    RaidLogic::raidPlayerInfo();
    // Paired with StartRaidTimer_0() in onDeactivated(), so this timer is stopped for as long as
    // the page is active.
    RaidLogic::StopRaidTimer_0();
}

void BattleBossRaidPage::onDeactivated()
{
    RaidLogic::StartRaidTimer_0();
    RaidLogic::StopRaidTimer_1();
}

void BattleBossRaidPage::onChanged()
{
    // The status is read once here, so that the state panel and the attack button agree within one
    // redraw. tellEnd() comes last and reads it again, so its popup opens over a page that is
    // already up to date.
    const Raid::Status status = RaidData::getStatus();
    instMenu.Build();
    instUIRank.Build();
    BuildBoss();
    BuildState(status);
    BuildClocks();
    part<DisplayObject>("instlblNew_0").visible = RaidData::IsBeRewardNormalBossRaid();
    part<DisplayObject>("instlblNew_1").visible = RaidData::IsBeRewardSpecialBossRaid();
    btn_detail.enable(status == Raid::Running);
    tellEnd();
}

/// Tells the player that the raid is over, once each time the page is opened. Waits while another page covers this one,
/// or while an answer or a retry is awaited: it may begin the replay of the player's last attack.
void BattleBossRaidPage::tellEnd()
{
    const Raid::Status status = RaidData::getStatus();
    // A raid that isn't over arms the message again. If a new raid starts and ends while the page
    // stays open, its end is told too.
    if (!isOver(status)) has_told_end = false;
    // Wait for the server's first answer since the page was opened: the stored raid may have ended long ago.
    if (RaidData::raid.answers == known_answers) return;
    // The exchange stands last in the condition, so the flag is set only when the popup really
    // opens. If the page is covered at that moment, the flag stays false and a later tick tries
    // again.
    const bool is_free = GameView::isOnTop(*this) && GameView::getLoadingCount() == 0 && !ConnectPopup::waits();
    if (isOver(status) && is_free && !std::exchange(has_told_end, true)) Popup::open<BossRaidEndPopup>(status);
}

/// Shows how the last raid ended, or that no boss is in sight. Shows nothing while a raid is running.
void BattleBossRaidPage::BuildState(Raid::Status status)
{
    // has_fallen counts only if there is a boss; without one, the idle text and the plain ribbon
    // win. The ribbon and the text are set even while the panel is hidden.
    const bool has_boss = RaidData::getRaidStart(), has_fallen = !RaidData::raid.isBossAlive();
    auto& state = part<DisplayObject>("instBgState");
    state.visible = status != Raid::Running;
    part<Panel>("instBgState.ribbon").setLook(!has_boss ? "title-ribbon" : has_fallen ? "ribbon-gold" : "ribbon-red");
    part<TextField>("instBgState.text_result")
        .setText(L::g(!has_boss    ? "UI_BATTLE_BOSS_RAID_PAGE_TEXT_MSG_BG_IDLE"
                      : has_fallen ? "UI_BATTLE_BOSS_RAID_PAGE_TEXT_MSG_BG_SUCCESS"
                                   : "UI_BATTLE_BOSS_RAID_PAGE_TEXT_MSG_BG_FAIL"));
}

void BattleBossRaidPage::BuildBoss()
{
    const bool has_boss = RaidData::getRaidStart();
    // The boss's name, not has_boss, decides between instNobody and instName, so a boss without a
    // name is shown as nobody. The health bar follows has_boss instead.
    const Boss boss = has_boss ? Boss::now() : Boss{};
    boss.show(part("instLair"), part("instRsc"));
    part<DisplayObject>("instNobody").visible = boss.name.empty();
    part<DisplayObject>("instName").visible = !boss.name.empty();
    part<TextField>("instName.text_boss_name").setText(boss.name);
    part<TextField>("instName.text_boss_level").setText(L::g("UI_TEXT_LEVEL", RaidData::raid.boss_level));
    instBossHP.visible = has_boss;
    instBossHP.Build();
}

void BattleBossRaidPage::BuildClocks()
{
    const PlayerRaid& own = RaidData::player_raid;
    part<TextField>("text_rp").setText(StringUtil::outOf(own.rp, own.max_rp));
    const int remain = own.rp_update_remain.count, left = RaidData::raid.update_remain.count;
    part<TextField>("text_rp_time").setText(remain > 0 ? CDrovutil::ConvertTimeMinSecString(remain) : "");
    // While a raid runs, the line shows the time left. Otherwise it shows the notice after "D - ":
    // a notice of "3" gives "D - 3", and an empty one gives "D - -".
    const bool runs = RaidData::getStatus() == Raid::Running;
    const std::string& notice = RaidData::raid.event_notice;
    part<TextField>("text_next_date")
        .setText(
            L::g(runs ? "UI_BATTLE_BOSS_RAID_PAGE_TEXT_MSG_STAYS" : "UI_BATTLE_BOSS_RAID_PAGE_TEXT_MSG_NEXT_DATE"));
    part<TextField>("text_timestamp")
        .setText(runs ? CDrovutil::ConvertTimeString(left) : "D - " + (notice.empty() ? "-" : notice));
}

void BattleBossRaidPage::attack() const
{
    // A waiting reward of either kind blocks the way to BossRaidEnterPage and brings up a warning
    // instead. The raid's status needs no check here, since onChanged() enables the button only
    // while a raid is running.
    if (RaidData::IsBeRewardNormalBossRaid() || RaidData::IsBeRewardSpecialBossRaid())
        return SimplePopup::load(L::g("UI_BATTLE_BOSS_RAID_PAGE_TEXT_MSG_WARNING_RAID"));
    open<BossRaidEnterPage>();
}

#include "game/display/page/top/FramePage.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Alarm.h"
#include "game/data/bean/EventDefense.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Section.h"
#include "game/display/GameView.h"
#include "game/display/PageFrame/FrameControls.h"
#include "game/display/PageWorldMap/CWorldMap.h"
#include "game/display/page/sub/ChatPage.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/popup/main/AttendancePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/Achievements.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/CashLogic.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/IapLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/MoreGames.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/PvpLogic.h"
#include "game/logic/QuestLogic.h"
#include "game/logic/RaidLogic.h"
#include "game/logic/TownLogic.h"
#include "lib/L.h"
#include "platform/Clock.h"

const Announce<FramePage> announced{{.key = "frame",
                                     .level = 1,
                                     .disposable = true,
                                     .always_open = true,
                                     .with_chat = true,
                                     .tracked_as = "메인 화면",
                                     .tracked_twice = true}};

namespace {

/// Returns whether `part` covers the point `stage` on the screen, even if `part` ignores taps.
bool covers(const DisplayObject& part, Point stage)
{
    if (!part.visible || !part.present) return false;
    const auto* group = dynamic_cast<const Container*>(&part);
    return group ? std::ranges::any_of(group->children(), [=](const auto& each) { return covers(*each, stage); })
                 : part.hits(stage);
}

} // namespace

void FramePage::onCreated()
{
    FrameControls::wire(*this);
    instTowerLayer.Create(*this);
    hideAddBtn();
    RaidLogic::initTimer();
    watch();
    showEditions();
}

void FramePage::watch()
{
    onClick([this](const Event& tap) { // a tap anywhere except on the player's level closes all tooltips
        if (!part<DisplayObject>("instHUD.instCollisionLv").hits(tap.stage)) instHUD.HideAllTooltip();
    });
    on(On::Release, [this] { greetSoon(); });
    premium_ = IapLogic::premium_bought.watch([] { open<FramePage>(); });
    comes_back_ = InterDevice::on_activate.watch([] { PlayerLogic::reqTimerReset(); });
}

/// Shows the buttons that only some platforms' editions have.
void FramePage::showEditions()
{
    const bool is_phone_of_another_store = !Setting::IS_IOS;
    const std::pair<const char*, bool> parts[] = {
        {"instFriend", Setting::IS_MIRRIN},
        {"instToast", Setting::IS_MIRRIN && is_phone_of_another_store},
        {"instSoc", Setting::IS_OSTREL},
        {"btn_achieve", Achievements::exist()},
        {"btn_more_game", !MoreGames::address().empty()},
        {"btn_noble", Setting::IS_OSTREL},
        {"btn_gold_ostrel", Setting::IS_OSTREL && is_phone_of_another_store},
    };
    for (const auto& [name, shown] : parts) part<DisplayObject>(name).visible = shown;
}

void FramePage::onActivated()
{
    if (!GameData::player) return;
    hideAddBtn();
    fetchOnce();
    RaidLogic::loadRaidInfoToNoticeBossRaid();
    RaidLogic::StopRaidTimer_1();
    if (GameData::tutorialIsOver()) welcomePlayer();
    onChanged();
    instTowerLayer.instLayerNPC.BeginUpdateNPC();
    fetchSection();
    leaveEndedEvent();
    explainMove();
    if (Setting::IS_OSTREL) {
        askForVelloc();
        ClanLogic::reqClanInfoOnly();
    }
}

void FramePage::onDeactivated()
{
    instTowerLayer.UnBuild();
}

/// Handles the back key. Closes an open tooltip. Otherwise, if the player is arranging towers, shows the menus again.
bool FramePage::stepBack()
{
    if (instHUD.isTooltipShown()) return instHUD.HideAllTooltip(), true;
    if (IsShowFrameMenu()) return false;
    instTowerLayer.endEditing();
    return true;
}

/// Returns the object that gets a tap at this point. If a menu covers the town here, returns the page itself, so that
/// the tap doesn't reach the town. Towers behind the strip with the server's messages can still be tapped.
DisplayObject* FramePage::at(Point own)
{
    DisplayObject* hit = Page::at(own);
    if (!hit || !instTowerLayer.contains(*hit)) return hit;
    const bool is_ground = instTowerLayer.isGround(*hit);
    const auto keeps = [&, at = toStage(own)](const auto& part) {
        const bool lies_above = part.get() == &instAlarm ? is_ground : part.get() != &instTowerLayer;
        return lies_above && covers(*part, at);
    };
    return std::ranges::any_of(children(), keeps) ? this : hit;
}

void FramePage::onChanged()
{
    if (!GameData::player) return;
    if (GameData::alarm && GameData::alarm != shown_alarm_.lock()) instAlarm.Build(*GameData::alarm);
    shown_alarm_ = GameData::alarm;
    instHUD.Build();
    badges.Build();
    const bool is_closed = GameData::tutorialIsOver() && GameData::player->level < GameData::levelFor("battle");
    part<Button>("instInf.btn_battle").enable(!is_closed);
    part<DisplayObject>("instInf.disable_battle").visible = is_closed;
    instTowerLayer.Build();
    // The town opens without the chat during the tutorial. If the tutorial has ended since then, open the chat now.
    if (GameData::tutorialIsOver() && !Page::find<ChatPage>()) welcomePlayer();
}

/// Greets the player if a day has begun during the game, as soon as the town is free. Called after a tap in the town: a
/// game that was left open must not collect the day's reward while the player is on another device.
void FramePage::greetSoon()
{
    constexpr double pause = 1000; // until the tap has opened a page, or hidden the menus

    greeting_ = Clock::after(pause, [this] {
        if (!GameData::player || !GameData::tutorialIsOver() || GameData::player->can_attendance <= 0) return;
        const bool is_free = GameView::isOnTop(*this) && GameView::isQuiet() && IsShowFrameMenu();
        if (is_free)
            greet();
        else
            greetSoon();
    });
}

void FramePage::welcomePlayer()
{
    if (!Page::find<ChatPage>()) Page::open<ChatPage>();
    greet();
    fetchEvents();
    checkLoginReward();
}

void FramePage::fetchOnce()
{
    if (std::exchange(fetched_once_, true)) return;
    PvpLogic::reqBattleLogListForArenaPage();
    QuestLogic::loadQuestList();
    if (!Setting::IS_OSTREL) return;
    TownLogic::doReqClanWarMsgList();
    GuildWarLogic::resume();
}

/// Opens the attendance board on the first visit of a day, otherwise the platform's notices.
void FramePage::greet()
{
    if (std::exchange(GameData::player->can_attendance, 0) <= 0) return PlayerLogic::shotNotice();
    CashLogic::reqPremiumOnly();
    AttendancePopup::attend(true);
    QuestLogic::loadQuestList(false);
}

void FramePage::fetchEvents()
{
    HeroLogic::doReqPubEventOnly();
    ItemLogic::reqGachaPageOnly();
}

/// Requests the reward for players who stay in the game, at most once every half hour. The first call only notes the
/// time.
void FramePage::checkLoginReward()
{
    constexpr int stay = 1800;

    const double now = Clock::now() / 1000;
    const bool is_first = reward_checked_at_ == 0;
    if (!is_first && int(now - reward_checked_at_) <= stay) return;
    reward_checked_at_ = now;
    if (!is_first) PlayerLogic::reqChkLoginReward();
}

/// Loads the record of the newest section. The world map first has to show the path to a new one.
void FramePage::fetchSection()
{
    const int last = GameData::player->last_section;
    if (!AttackData::getSection(last) && !CWorldMap::hasNewSection()) AttackLogic::reqSectionData(last);
}

/// If the current section belongs to an event that is over, returns to the player's newest section.
void FramePage::leaveEndedEvent()
{
    int& selected = AttackData::mSelectSectionId;
    const auto event = AttackData::eventIn(selected);
    if (!event || event->event_remain.count > 0) return;
    selected = GameData::player->last_section;
    onChanged();
    SimplePopup::load(L::g("UI_FRAME_TEXT_SIMPLE_POPUP_EVENT_DEFENCE_END"));
}

/// Explains why a new section has no towers, when the player moves to another section for the first time.
void FramePage::explainMove()
{
    constexpr int guide = 0; // 0 stands for Athena, the game's guide

    const int selected = AttackData::mSelectSectionId;
    const auto here = AttackData::getSection(selected), before = AttackData::getSection(selected - 1);
    const bool is_new = !here || (here->getCurStar() == 0 && here->GetValidTowerCount() == 0);
    const bool waits = Page::get<LevelupDialogPage>()->shown(); // since the player's last visit to the town
    if (GameData::tutorialIsOver() && is_new && !waits && before && before->GetValidTowerCount() > 0)
        LevelupDialogPage::welcome("new_town", guide, {"UI_FRAME_TEXT_NEW_TOWN"}, true);
}

void FramePage::askForVelloc()
{
    if (!GameData::tutorialIsOver() || PlayerLogic::isVell) return;
    if (!Setting::IS_IOS) return PlayerLogic::reqVellIng();
    if (!GameServer::hasOstrelAccount()) return;
    if (GameData::is_vell == 0)
        PlayerLogic::reqVellNew();
    else
        PlayerLogic::reqVellIng();
}

void FramePage::HideFrameMenu()
{
    slides.hide();
    if (const auto chat = Page::find<ChatPage>()) chat->makeRoom(true);
    showAddBtn();
}

void FramePage::ShowFrameMenu()
{
    slides.show();
    if (const auto chat = Page::find<ChatPage>()) chat->makeRoom(false);
    hideAddBtn();
    instTowerLayer.instLayerNPC.BeginUpdateNPC();
    badges.Build();
}

void FramePage::showAddBtn()
{
    btn_tower_clear.visible = true;
}

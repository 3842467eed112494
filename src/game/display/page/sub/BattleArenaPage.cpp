/*
 * Runs the arena lobby, where the player sees a league standing, three opponents and two
 * countdowns. Activation registers a watcher on each countdown, draws what GameData and PvpData
 * already hold, and then calls for a battle list. A full redraw goes through onChanged, while a
 * tick of a countdown calls only the Build method bound to it. The opponents come from PvpData and
 * everything else from the player's records, so the page keeps no copy of its own.
 */
#include "game/display/page/sub/BattleArenaPage.h"

#include "game/common/InterDevice.h"
#include "game/data/GameData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Player.h"
#include "game/display/PageBattle/expectBattle.h"
#include "game/display/PageBattleArena/League.h"
#include "game/display/page/sub/BattleEntryPage.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/popup/main/BattleArenaDayRewardPopup.h"
#include "game/display/popup/main/BattleArenaRecPopup.h"
#include "game/display/popup/main/BattleArenaRuleInfoPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<BattleArenaPage> announced{{.key = "battle_arena",
                                           .level = 4,
                                           .back_to = "frame",
                                           .tracked_as = "배틀-경기장 로비 화면",
                                           .tracked_twice = true}};

namespace {

/// Returns "hh:mm:ss", or "mm:ss" if `with_hours` is false.
std::string clock(int seconds, bool with_hours)
{
    char text[32];
    // With hours, 3725 seconds become "01:02:05". Without them the minutes still wrap at 60, so
    // the same value becomes "02:05".
    if (with_hours)
        std::snprintf(text, sizeof text, "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
    else
        std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60 % 60, seconds % 60);
    return text;
}

// Handed to the welcome dialogue as its callback. It does nothing once at least one hero is in the
// squad, so only a player with an empty squad is led to BattleEntryPage.
void askForSquad()
{
    if (GameData::player_pvp.getEquipedHeroCount() == 0)
        SimplePopup::load(L::g("UI_PAGE_ARENA_TEXT_SIMPLE_POPUP_PLEASE_SET_SQUAD"),
                          [] { Page::open<BattleEntryPage>(); });
}

} // namespace

void BattleArenaPage::onCreated()
{
    onTap(part("btn_ruleinfo"), "btn_click1", [] { Popup::open<BattleArenaRuleInfoPopup>(); });
    onTap(part("btn_rec"), "btn_click1", &BattleArenaRecPopup::load);
    onTap(part("btn_reward"), "btn_click1", [] { Popup::open<BattleArenaDayRewardPopup>(); });
    // The handler is the same for a free and a paid refresh; BuildRefresh changes only how the
    // button and its price look.
    onTap(part("btn_refresh"), "btn_click1", [] {
        InterDevice::call_google_analytics_send_eventTracker.update("PVP 목록갱신", "Btn Click");
        PvpLogic::refreshList();
    });
}

void BattleArenaPage::onActivated()
{
    constexpr int nike = 122;

    // Storing the registrations in members keeps them beyond this call, and each activation
    // replaces those of the one before.
    refresh_ticks = GameData::player->listup_remain.watch({this, &BattleArenaPage::BuildRefresh});
    bp_ticks = GameData::player->bp_update_remain.watch({this, &BattleArenaPage::BuildClock});
    // Draws the stored data at once, so the page has content before getBattleList() is called
    // below.
    onChanged();
    LevelupDialogPage::welcome("arena", nike,
                               {"UI_BATTLE_ARENA_PAGE_TEXT_DIALOG_FIRST", "UI_BATTLE_ARENA_PAGE_TEXT_DIALOG_SECOND"},
                               false, &askForSquad);
    PvpLogic::getBattleList();
    expectBattle("arena-" + std::to_string(GameData::player->league));
}

void BattleArenaPage::onChanged()
{
    instMenu.Build();
    BuildLeague();
    BuildRefresh();
    BuildClock();
    std::array<std::shared_ptr<BattlePlayer>, 3> opponents;
    // The slot follows from idx, not from the order of the list: 1 goes to slot 0, 2 to slot 1 and
    // any other value to slot 2. A list with only idx 1 and 3 leaves slot 1 null, and Build() is
    // still called for it.
    for (const auto& opponent : PvpData::ranking_player_list)
        opponents[opponent->idx == 1 ? 0 : opponent->idx == 2 ? 1 : 2] = opponent;
    for (std::size_t i = 0; i < opponents.size(); ++i) instSlot[i]->Build(opponents[i]);
    part<DisplayObject>("instlblNew").visible = PvpData::IsBeNewRecArena();
    part<DisplayObject>("instlblReward").visible = GameData::IsBeRewardBattleArena();
}

void BattleArenaPage::BuildLeague()
{
    const Player& player = *GameData::player;
    part<Panel>("instIconLeague").setLook(League::emblem(player.league));
    part<TextField>("text_league").setText(League::name(player.league));
    part<TextField>("text_rank").setText(StringUtil::rank(player.rank));
    part<TextField>("text_ladder").setText(StringUtil::commaInt(player.ladder));
    part<TextField>("text_power").setText(StringUtil::commaInt(GameData::player_pvp.power()));
    part<TextField>("text_bp").setText(StringUtil::outOf(player.bp, player.bp_max));
}

void BattleArenaPage::BuildRefresh()
{
    // A count of 0 means that the refresh is free: the button turns "neutral" and instFree
    // replaces instCost. The price is written even while it is hidden.
    const int remain = GameData::player->listup_remain.count;
    text_refresh.setText(remain > 0 ? L::g("UI_PAGE_ARENA_TEXT_MSG_TIME_TO_FREE", clock(remain, true))
                                    : L::g("UI_PAGE_ARENA_TEXT_MSG_ITS_FREE"));
    part<Button>("btn_refresh").setLook(remain > 0 ? "special" : "neutral");
    part<DisplayObject>("instFree").visible = remain == 0;
    part<DisplayObject>("instCost").visible = remain > 0;
    part<TextField>("instCost.text_cost").setText(StringUtil::commaInt(GameData::player->refresh_cost));
}

void BattleArenaPage::BuildClock()
{
    const int remain = GameData::player->bp_update_remain.count;
    text_bp_time.setText(remain > 0 ? clock(remain, false) : "");
}

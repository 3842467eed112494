/*
 * Connects the tappable parts of the town's frame to their actions. `wire` gets a table from
 * `controls`, in which each row joins a part, an action and a name for the tutorial's rules, and
 * passes the rows to `onTap` one by one. Many actions only load a page or popup by its key. Others
 * check the player's state at the moment of the tap, so the same button can lead to different
 * places. `openGuild` is both a row of this table and callable from elsewhere.
 */
#include "game/display/PageFrame/FrameControls.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/sub/AttackPage.h"
#include "game/display/page/sub/BattleRankPage.h"
#include "game/display/page/sub/ClanPage.h"
#include "game/display/page/sub/FriendPage.h"
#include "game/display/page/sub/GachaPage.h"
#include "game/display/page/sub/GuildLobbyPage.h"
#include "game/display/page/sub/GuildPage.h"
#include "game/display/page/sub/PubPage.h"
#include "game/display/page/sub/WorldPage.h"
#include "game/display/page/top/FramePage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/Achievements.h"
#include "game/logic/EventLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/MoreGames.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"

namespace {

/// Returns whether the player is a guest. If so, tells them that guests can't use friends and guilds.
bool refusesGuest()
{
    if (!GameServer::isGuest()) return false;
    SimplePopup::load(L::g("UI_FRAME_TEXT_SIMPLE_POPUP_IS_GUEST"));
    return true;
}

// Nothing is removed until the popup runs its callback. The callback holds the page by reference
// and the popup could outlast the page, hence `whileAlive`.
void askToClearTowers(FramePage& page)
{
    DecidePopup::load(L::g("UI_FRAME_TEXT_DECIDE_POPUP_TOWER_CLEAR"),
                      page.whileAlive([&page] { page.instTowerLayer.clearTower(); }));
}

struct Control {
    // Path of the part within the frame. A dot leads into a nested part: `insPost.btn_post_be` is
    // `btn_post_be` inside `insPost`.
    const char* part;
    std::function<void()> tap;
    const char* name = "always"; ///< name of the control in the tutorial's rules; "always" is never locked
};

std::function<void()> page(const char* key)
{
    // The lambda keeps the bare pointer, so `key` must outlive the control. The calls below pass
    // string literals, which do.
    return [key] { GameView::loadPage(key); };
}

std::function<void()> popup(const char* key)
{
    return [key] { GameView::loadPopup(key); };
}

// Actions that need the frame capture it by reference, so the frame must exist for as long as they
// can be called.
std::vector<Control> controls(FramePage& frame)
{
    return {
        {"instInf.btn_hero", page("hero")},
        {"instInf.btn_train", page("train")},
        {"instInf.btn_equip", page("equip")},
        {"instInf.btn_guild", &FrameControls::openGuild},
        {"instInf.btn_gacha", &GachaPage::load},
        {"instInf.btn_inventory", page("inventory")},
        {"instInf.btn_shop", page("shop")},
        {"instInf.btn_pub", &PubPage::load},
        {"instInf.btn_attack", [] { AttackPage::load(); }},
        {"instInf.btn_battle", page(Setting::IS_OSTREL ? "battle_se" : "battle")},
        {"instInf.instCQStatus", page("battle_se")},
        {"instInf.instCQ3Status", page("battle_se")},

        {"btn_mission", page("quest")},
        {"insWorld",
         [] {
             Page::open<WorldPage>();
             EventLogic::getEventinfo();
         }},
        {"btn_dictionary", page("dictionary"), "dictionary"},

        {"insPost.btn_post_be", page("post")},
        {"btn_rank", [] { Page::open<BattleRankPage>(1); }, "after_tutorial"},
        {"btn_achieve", &Achievements::show, "achieve"},
        {"btn_option", popup("option"), "option"},
        {"btn_more_game", &MoreGames::open, "moreGame"},

        {"insEventFirst.btn_reward", &PlayerLogic::getEventFirstReward},
        {"insGoldenIcon.btn_gold", popup("golden")},
        {"btn_tower_clear", [&frame] { askToClearTowers(frame); }, "after_tutorial"},

        {"instFriend",
         [] {
             if (!refusesGuest()) FriendPage::load();
         },
         "after_tutorial"},
        {"instToast",
         [] {
             InterDevice::call_toast_launch_promotion.update();
             // The launch call above runs on each tap, but the request is skipped once
             // `toast_reward` is above 0.
             if (GameData::player->toast_reward <= 0) PlayerLogic::reqToast();
         }},
        {"instSoc",
         [] {
             if (!refusesGuest()) ClanPage::load();
         }},
        {"btn_noble", page("vip")},
        {"btn_gold_ostrel", popup("ostrel_payment"), "after_tutorial"},
    };
}

} // namespace

void FrameControls::openGuild()
{
    // The guest check comes first, so guests get the popup whatever their `guild_id` is.
    if (refusesGuest()) return;
    if (GameData::player->guild_id > 0)
        Page::open<GuildLobbyPage>();
    else
        GuildPage::load();
}

void FrameControls::wire(FramePage& frame)
{
    // The table is a temporary that lasts until the loop ends. Its paths and names point to string
    // literals, which outlast it.
    for (const Control& control : controls(frame))
        onTap(frame.part(control.part), "btn_click1", control.name, control.tap);
}

/*
 * Offers the ways into the arena, the dungeon and the boss raid. onCreated labels the three
 * buttons and binds each to its page, behind a level check. Activation draws the stored points,
 * raid status and locks, then requests newer data on the player and the raid.
 */
#include "game/display/page/sub/BattlePage.h"

#include "game/data/GameData.h"
#include "game/data/RaidData.h"
#include "game/data/bean/Player.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/RaidLogic.h"
#include "lib/L.h"

const Announce<BattlePage> announced{{.key = "battle",
                                      .level = 3,
                                      .back_to = "frame",
                                      .tracked_as = "배틀-경기장,무한던전 선택 로비 화면",
                                      .tracked_twice = true}};

void BattlePage::onCreated()
{
    // The strings are separate keys and needn't match: the raid's button is named "raid", is
    // checked as the feature "boss" and opens "battle_bossraid".
    struct Gate {
        CBTBattle& button;
        const char *name, *title, *about, *feature, *page;
    };
    const Gate gates[] = {
        {btn_battle_arena, "arena", "UI_PAGE_BATTLE_IMAGE_BTN_ARENA", "UI_PAGE_BATTLE_IMAGE_DESC_ARENA", "arena",
         "battle_arena"},
        {btn_battle_dungeon, "dungeon", "UI_PAGE_BATTLE_IMAGE_BTN_DUNGEON", "UI_PAGE_BATTLE_IMAGE_DESC_DUNGEON",
         "dungeon", "battle_dungeon"},
        {btn_battle_boss, "raid", "UI_PAGE_BATTLE_IMAGE_BTN_BOSS", "UI_PAGE_BATTLE_IMAGE_DESC_BOSS", "boss",
         "battle_bossraid"},
    };
    for (const auto& [button, name, title, about, feature, page] : gates) {
        button.SetTitle(name, L::g(title), L::g(about));
        // The init-captures copy the two pointers out of the structured binding. They point to
        // string literals, so they stay valid after the local table is gone.
        onTap(button.btn, "btn_click1", [feature = feature, page = page] {
            if (GameData::levelChk(feature)) GameView::loadPage(page);
        });
    }
}

void BattlePage::onActivated()
{
    onChanged();
    PlayerLogic::reqPlayerInfo();
    RaidLogic::raidPlayerInfo();
    PlayerLogic::reqPlayerGcqInfo();
}

void BattlePage::onChanged()
{
    const Player& player = *GameData::player;
    btn_battle_arena.SetPoints(player.bp, player.bp_max);
    btn_battle_dungeon.SetPoints(player.dp, player.dp_max);
    BuildBossBtn();
    // Locks a button only below the required level: if 10 is needed, level 9 gets SetLock(10) and
    // level 10 gets no call.
    for (const auto& [button, feature] :
         {std::pair{&btn_battle_arena, "arena"}, {&btn_battle_dungeon, "dungeon"}, {&btn_battle_boss, "boss"}})
        if (const int level = GameData::levelFor(feature); player.level < level) button->SetLock(level);
}

void BattlePage::BuildBossBtn()
{
    constexpr std::uint32_t calm = 0xDFDFDF, calling = 0xFFFFFF;
    // The default covers a failed or a won raid as well, so both read as nothing scheduled. Only a
    // running raid gets the white text and the extra flag.
    switch (RaidData::getStatus()) {
    case Raid::Preparing:
        return btn_battle_boss.SetText(L::g("UI_PAGE_BATTLE_TEXT_MSG_PREPARING_NOW"), calm);
    case Raid::Running:
        return btn_battle_boss.SetText(L::g("UI_PAGE_BATTLE_TEXT_MSG_NOW_PLAYING"), calling, true);
    default:
        return btn_battle_boss.SetText(L::g("UI_PAGE_BATTLE_TEXT_MSG_NO_SCHEDULE"), calm);
    }
}

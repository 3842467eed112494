#include "game/display/page/Page.h"

#include "game/common/SoundControl.h"
#include "game/display/GameView.h"
#include "game/display/Registry.h"

namespace {

struct Row {
    const char* key;
    int level;
    const char* main_class; ///< below game.display.page
    bool disposable = false;
};

constexpr Row rows[] = {
    {"title", 1, "top.TitlePage", true},
    {"frame", 1, "top.FramePage", true},
    {"bg", 0, "BgPage"},
    {"create_id", 1, "top.CreateIDPage", true},
    {"hero", 2, "sub.HeroPage"},
    {"train", 2, "sub.TrainPage"},
    {"hero_equip", 3, "sub.HeroEquipPage"},
    {"tax", 2, "sub.TaxPage"},
    {"inventory", 2, "sub.InventoryPage"},
    {"pub", 2, "sub.PubPage"},
    {"gacha", 2, "sub.GachaPage"},
    {"shop", 2, "sub.ShopPage"},
    {"equip", 2, "sub.EquipPage"},
    {"attack", 2, "sub.AttackPage"},
    {"world", 2, "sub.WorldPage"},
    {"guild", 2, "sub.GuildPage"},
    {"clan_guild", 2, "sub.ClanGuildPage"},
    {"guild_lobby", 2, "sub.GuildLobbyPage"},
    {"hero_rebirth", 3, "sub.HeroRebirthPage"},
    {"clan_main", 3, "sub.ClanPage"},
    {"battle", 3, "sub.BattlePage"},
    {"battle_se", 3, "sub.BattleSePage"},
    {"battle_entry", 5, "sub.BattleEntryPage"},
    {"battle_rune", 5, "sub.BattleRunePage"},
    {"battle_rune_upgrade", 5, "sub.BattleRuneUpgradePage"},
    {"battle_store", 5, "sub.BattleStorePage"},
    {"battle_rank", 5, "sub.BattleRankPage"},
    {"battle_pvp", 6, "sub.BattlePVPPage"},
    {"battle_arena", 4, "sub.BattleArenaPage"},
    {"battle_dungeon", 4, "sub.BattleDungeonPage"},
    {"battle_bossraid", 4, "sub.BattleBossRaidPage"},
    {"bossraid_enter", 5, "sub.BossRaidEnterPage"},
    {"quest", 2, "sub.QuestPage"},
    {"post", 2, "sub.PostPage"},
    {"vip", 2, "sub.VipPage"},
    {"dialog", 5, "sub.QuestDialogPage"},
    {"defence", 6, "pop.DefencePage"},
    {"friend", 2, "sub.FriendPage"},
    {"chat", 7, "sub.ChatPage"},
    {"event_rank", 5, "sub.EventRankPage"},
    {"guildwar", 4, "sub.GuildWarJoinPage"},
    {"gcq_rank", 5, "sub.GcqRankingPage"},
    {"cq_main", 6, "pop.CQPage"},
    {"clanwar", 4, "sub.ClanWarPage"},
    {"clanwar_vs", 5, "pop.ClanWarVsPage"},
    {"gcq3_join", 4, "sub.Gcq3JoinPage"},
    {"event_banner", 7, "sub.EventBannerPage"},
    {"levelup_dialog", 5, "sub.LevelupDialogPage"},
    {"dictionary", 2, "sub.DictionaryPage"},
};

Registry<Page>& registry()
{
    static Registry<Page> the("Page");
    return the;
}

} // namespace

void Page::init()
{
    registry().clear();
    for (const Row& row : rows)
        registry().add({.key = row.key,
                        .type = "page",
                        .main_class = std::string("game.display.page.") + row.main_class,
                        .disposable = row.disposable,
                        .level = row.level});
}

std::shared_ptr<Page> Page::getPage(const std::string& key) { return registry().get(key); }
void Page::destroyPage(Page& page) { registry().destroy(page); }
std::vector<std::string> Page::keys() { return registry().keys(); }

void Page::close()
{
    SoundControl::play("btn_click2");
    GameView::unloadPage(*this);
}

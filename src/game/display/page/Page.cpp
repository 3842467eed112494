#include "game/display/page/Page.h"

#include "game/common/SoundControl.h"
#include "game/display/GameView.h"
#include "game/display/Registry.h"

namespace {

enum Flag {
    none,
    disposable, ///< destroyed when it is unloaded
    back_key,   ///< the back key may unload it
};

struct Row {
    const char* key;
    int level;
    const char* main_class; ///< below game.display.page
    Flag flag = none;
};

constexpr Row rows[] = {
    {"title", 1, "top.TitlePage", disposable},
    {"frame", 1, "top.FramePage", disposable},
    {"bg", 0, "BgPage"},
    {"create_id", 1, "top.CreateIDPage", disposable},
    {"hero", 2, "sub.HeroPage", back_key},
    {"train", 2, "sub.TrainPage", back_key},
    {"hero_equip", 3, "sub.HeroEquipPage", back_key},
    {"tax", 2, "sub.TaxPage", back_key},
    {"inventory", 2, "sub.InventoryPage", back_key},
    {"pub", 2, "sub.PubPage", back_key},
    {"gacha", 2, "sub.GachaPage", back_key},
    {"shop", 2, "sub.ShopPage", back_key},
    {"equip", 2, "sub.EquipPage", back_key},
    {"attack", 2, "sub.AttackPage", back_key},
    {"world", 2, "sub.WorldPage", back_key},
    {"guild", 2, "sub.GuildPage", back_key},
    {"clan_guild", 2, "sub.ClanGuildPage"},
    {"guild_lobby", 2, "sub.GuildLobbyPage", back_key},
    {"hero_rebirth", 3, "sub.HeroRebirthPage", back_key},
    {"clan_main", 3, "sub.ClanPage"},
    {"battle", 3, "sub.BattlePage", back_key},
    {"battle_se", 3, "sub.BattleSePage"},
    {"battle_entry", 5, "sub.BattleEntryPage", back_key},
    {"battle_rune", 5, "sub.BattleRunePage", back_key},
    {"battle_rune_upgrade", 5, "sub.BattleRuneUpgradePage", back_key},
    {"battle_store", 5, "sub.BattleStorePage", back_key},
    {"battle_rank", 5, "sub.BattleRankPage", back_key},
    {"battle_pvp", 6, "sub.BattlePVPPage"},
    {"battle_arena", 4, "sub.BattleArenaPage", back_key},
    {"battle_dungeon", 4, "sub.BattleDungeonPage", back_key},
    {"battle_bossraid", 4, "sub.BattleBossRaidPage", back_key},
    {"bossraid_enter", 5, "sub.BossRaidEnterPage", back_key},
    {"quest", 2, "sub.QuestPage", back_key},
    {"post", 2, "sub.PostPage", back_key},
    {"vip", 2, "sub.VipPage", back_key},
    {"dialog", 5, "sub.QuestDialogPage", back_key},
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
    {"levelup_dialog", 5, "sub.LevelupDialogPage", back_key},
    {"dictionary", 2, "sub.DictionaryPage", back_key},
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
                        .disposable = row.flag == disposable,
                        .back_key = row.flag == back_key,
                        .level = row.level});
}

std::shared_ptr<Page> Page::getPage(const std::string& key)
{
    return registry().get(key);
}
std::shared_ptr<Page> Page::findPage(const std::string& key)
{
    return registry().find(key);
}
void Page::destroyPage(Page& page)
{
    registry().destroy(page);
}
std::vector<std::string> Page::keys()
{
    return registry().keys();
}

void Page::close()
{
    SoundControl::play("btn_click2");
    GameView::unloadPage(*this);
}

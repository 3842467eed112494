#include "game/display/popup/Popup.h"

#include <set>

#include "game/display/GameView.h"
#include "game/display/Registry.h"

namespace {

constexpr int own = ViewProperty::not_given;

struct Row {
    const char* key;
    const char* main_class; ///< below game.display.popup
    int width = own, height = own;
};

constexpr Row rows[] = {
    {"simple", "main.SimplePopup"},
    {"decide", "main.DecidePopup"},
    {"rebirth_alert", "main.RebirthAlertPopup"},
    {"attendance", "main.AttendancePopup"},
    {"hire_success", "hero.HireSuccessPopup"},
    {"compose_success", "hero.ComposeSuccessPopup", 1280},
    {"hero_get", "main.HeroGetPopup"},
    {"volatile_a", "main.VolatilePopup"},
    {"volatile_b", "main.VolatileBPopup"},
    {"gacha_acquire", "main.GachaAcquirePopup", 687},
    {"equip_enhance", "main.EnhancePopup", 976, 590},
    {"evolution", "main.EvolutionPopup", 1185},
    {"package_item", "main.PackageItemPopup", 687},
    {"reward_special", "main.RewardSpecialPopup"},
    {"attack_win", "main.AttackWinPopup", 1050, 720},
    {"attack_lose", "main.AttackLosePopup"},
    {"quick_attack_config", "main.QuickAttackConfigPopup"},
    {"hero_select_material", "main.HeroSelectMaterialPopup", 996},
    {"hero_rebirth_success", "main.HeroRebirthSuccessPopup"},
    {"guild_detail_info", "main.GuildDetailInfoPopup"},
    {"guild_make", "main.GuildMakePopup"},
    {"clan_guild_make", "main.ClanGuildMakePopup"},
    {"guild_manage", "main.GuildManagePopup"},
    {"clan_guild_manage", "main.ClanGuildManagePopup"},
    {"guild_invite", "main.GuildInvitePopup"},
    {"hero_select_entry", "main.HeroSelectEntryPopup", 996},
    {"rune_select", "main.RuneSelectEntryPopup", 687},
    {"battle_arena_win", "main.BattleArenaWinPopup"},
    {"battle_arena_lose", "main.BattleArenaLosePopup"},
    {"battle_dungeon_win", "main.BattleDungeonWinPopup"},
    {"battle_dungeon_lose", "main.BattleDungeonLosePopup"},
    {"select_tower_type", "main.SelectTowerTypePopup"},
    {"advance_tower", "main.AdvanceTowerPopup", 1280},
    {"shop_buy", "main.ShopBuyPopup"},
    {"shop_exchange", "main.ShopExchangePopup"},
    {"item_sell", "main.InvenSellPopup"},
    {"item_buy", "main.ItemBuyPopup"},
    {"hero_detail", "hero.HeroDetailPopup"},
    {"battle_arena_rec", "main.BattleArenaRecPopup"},
    {"battle_arena_dayreward", "main.BattleArenaDayRewardPopup"},
    {"battle_arena_ruleinfo", "main.BattleArenaRuleInfoPopup"},
    {"post_read", "main.PostReadPopup"},
    {"post_write", "main.PostWritePopup"},
    {"dungeon_enter", "main.DungeonEnterPopup"},
    {"bossraid_end", "main.BossRaidEndPopup"},
    {"bossraid_reward_normal", "main.BossRaidRewardNormalPopup"},
    {"bossraid_reward_special", "main.BossRaidRewardSpecialPopup"},
    {"bossraid_ruleinfo", "main.BossRaidRuleInfoPopup"},
    {"bossraid_win", "main.BossRaidWinPopup"},
    {"bossraid_lose", "main.BossRaidLosePopup"},
    {"option", "main.OptionPopup"},
    {"system_dialog", "main.SystemDialogPopup"},
    {"notice", "main.NoticePopup"},
    {"exit", "main.GameExitPopup"},
    {"agree", "main.AgreementPopup"},
    {"fast_attack", "main.FastAttackPopup"},
    {"payment", "main.PaymentPopup"},
    {"ostrel_payment", "main.OstrelPaymentPopup"},
    {"premium", "main.PremiumPopup"},
    {"select_server", "main.SelectServerPopup"},
    {"func_desc", "main.FuncDescPopup"},
    {"coupon", "main.CouponPopup"},
    {"pub_event", "main.PubEventDescPopup"},
    {"friend_buy", "main.ShopExchangeFriendPopup"},
    {"guild_send_pass", "main.GuildSendPassPopup"},
    {"guild_member", "main.GuildMemberInfo"},
    {"golden", "main.GoldenTimePopup"},
    {"event_reward", "main.EventRewardPopup"},
    {"gcq_reward", "main.GcqRewardPopup"},
    {"clan_buf", "main.BufPopup"},
    {"clan_rank", "main.ClanRankPopup"},
    {"vell", "main.VellPopup"},
    {"clan_notice", "main.ClanNoticePopup"},
    {"clan_board", "main.ClanBoardPopup"},
    {"imbue", "main.ImbuePopup"},
    {"imbue_success", "main.ImbueSuccessPopup"},
    {"calendar", "add.CalendarPopup"},
    {"language", "option.LanguagePopup"},
    {"quit", "main.QuitGamePopup"},
    {"evaluate", "main.EvaluationPopup"},
    {"connect", "main.ConnectPopup"},
    {"event_banner", "main.EventBannerPopup"},
    {"customer_service", "main.CustomerServicePopup"},
    {"move_payment", "main.MovePaymentPopup"},
    {"premium_new", "main.PremiumPopupNew"},
    {"event_info", "main.EventInfoPopup"},
    {"dictionary_detail", "hero.DictionaryDetailPopup"},
    {"cross_promotion", "main.CrossPromotionPopup"},
};

const std::set<std::string> refuse_back_key = {"select_server", "agree"};

Registry<Popup>& registry()
{
    static Registry<Popup> the("Popup");
    return the;
}

double sizeOr(int given, double measured)
{
    return given == own ? measured : given;
}

} // namespace

void Popup::init()
{
    registry().clear();
    for (const Row& row : rows)
        registry().add({.key = row.key,
                        .type = "popup",
                        .main_class = std::string("game.display.popup.") + row.main_class,
                        .back_key = !refuse_back_key.contains(row.key),
                        .width = row.width,
                        .height = row.height});
}

std::shared_ptr<Popup> Popup::getPopup(const std::string& key)
{
    return registry().get(key, [](Popup& popup) {
        popup.popup_width = sizeOr(popup.prop->width, popup.width());
        popup.popup_height = sizeOr(popup.prop->height, popup.height());
    });
}

std::shared_ptr<Popup> Popup::findPopup(const std::string& key)
{
    return registry().find(key);
}
void Popup::destroyPopup(Popup& popup)
{
    registry().destroy(popup);
}
std::vector<std::string> Popup::keys()
{
    return registry().keys();
}
void Popup::close()
{
    GameView::unloadPopup(*this);
}

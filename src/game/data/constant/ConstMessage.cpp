/*
 * Turns the server's error codes into texts for the player. `getMessage` first looks the code up
 * in `codes`; a code found there goes through `keyOf`, which builds the text key, and `L::g` gives
 * the text for that key. A code that isn't in the list skips both steps and comes back unchanged,
 * so the player sees the raw code instead of nothing. A new code therefore needs an entry in
 * `codes` and a text under the key that `keyOf` returns for it.
 */
#include "game/data/constant/ConstMessage.h"

#include <algorithm>
#include <map>

#include "lib/L.h"

// The list is built on the first call and lives until the program ends, so callers may keep the
// reference. Each entry is compared character by character with the received code and also becomes
// the end of its text key. Changing the spelling of an entry, such as "not_in_secion", would thus
// break both the match and the key. The order of the entries has no effect on `getMessage`.
// Variants with a number, such as "not_enough_vip_level3", are codes of their own with their own
// texts; nothing here derives them from the base code.
const std::vector<std::string>& ConstMessage::codes()
{
    // clang-format off
    static const std::vector<std::string> the = {
    "invalid_access", "invalid_login", "no_reward_cond", "no_reward_found", "not_enough_ap", "hero_not_deploy",
    "already_get_reward", "not_enough_cash", "not_in_secion", "inavlid_sub_type", "max_equip_level",
    "not_enough_gold", "upgrade_in_delay", "not_enough_item", "max_enhance_equip", "equip_already_max_level",
    "max_count_equip", "invalid_guild_name", "invalid_passwd", "no_priv", "max_guild_member", "rejoin_cooltime",
    "master_not_exit", "invalid_search_name", "max_hero_slot", "max_enhance_hero", "max_enhance_hero2",
    "max_train_count", "hero_in_train", "max_hero_level", "hero_not_in_train", "train_in_delay", "invalid_item_count",
    "hero_have_equip", "equip_in_equiped", "invalid_equip_type", "not_enough_hero_level", "already_max_class_level",
    "not_enough_medal", "already_exist_hero", "rebirth_fail", "max_count_hero", "no_user_exist", "no_send_self",
    "invalid_owner", "no_reward", "no_delete_mail", "invalid_name", "invalid_name_ostrel", "exist_user_name",
    "no_squad", "squad_full", "not_enough_rune", "max_normal_tax", "normal_tax_in_delay", "max_rare_tax",
    "no_special_cond", "no_upgrade_equip_rune", "not_enough_rune_slot", "already_equal_type", "not_enough_vip_level",
    "not_enough_vip_level1", "not_enough_vip_level2", "not_enough_vip_level3", "not_enough_vip_level4",
    "not_enough_vip_level5", "not_enough_vip_level6", "not_enough_vip_level7", "not_enough_vip_level8",
    "not_enough_vip_level9", "not_enough_vip_level10", "not_enough_noble_level", "not_enough_noble_level1",
    "not_enough_noble_level2", "not_enough_noble_level3", "not_enough_noble_level4", "not_enough_noble_level5",
    "not_enough_noble_level6", "not_enough_noble_level7", "not_enough_noble_level8", "not_enough_noble_level9",
    "not_enough_noble_level10", "no_equiped_equip", "no_unequiped_equip", "name_over_length",
    "name_over_length_ostrel", "name_lower_length", "no_special_char", "no_special_char_ostrel", "not_enough_level",
    "not_enough_item_pvp_market", "not_enough_item_pvp_market_soul", "no_rune_clear", "not_enough_item_accel",
    "not_enough_item_instant_vip", "not_enough_item_instant", "invalid_stage", "max_squad_slot",
    "not_enough_protect_item", "not_enough_item_sell", "no_exist_user", "not_enough_material", "no_cond_ah_defence",
    "no_select_hero", "duplicate_user_name", "max_equip_rebirth", "max_fast_attack", "not_exist_boss",
    "invalid_coupon", "invalid_word", "max_league_item", "chk_word_filter", "not_enough_medal_upgrade",
    "not_enough_gift_point", "gift_in_delay", "already_gift", "not_enough_count", "not_enough_invite_point",
    "not_enough_friend_point", "no_gift_max_ap", "no_gift_max_bp", "no_gift_max_friend_point",
    "no_gift_recv_max_friend_point", "raid_battle_not_ready", "not_enough_gold_make_guild", "exist_guild_name",
    "invalid_passwd_type", "input_passwd_join_guild", "invalid_passwd_join_guild", "no_gift_self",
    "no_guild_break_not_alone", "event_first_remain_time", "golden_event_remain_time", "no_event_cond",
    "already_get_event_reward", "no_event_reward_cond", "no_reward_rank_cond", "already_attendance_clan",
    "already_buf_progress", "not_enough_buf_count", "attendance_is_needed", "invalid_notice_name",
    "notice_over_length", "only_clan_bj", "clan_board_no_msg", "no_cqrank_info", "no_imbue_equip",
    "not_enough_scroll_item", "not_enough_grade", "guild_not_idle", "guild_not_queue", "not_exist_guild",
    "node_quota_limit", "invalid_section_stage", "guild_join_exit", "guild_join_exiled", "guild_auth_once_a_day",
    "already_get_cash_event_reward", "not_enough_cash_event_cond", "not_enough_cq3_join", "no_guild_make_exit_rest",
    "retry_recruit_already_have", "plz_buy_ins_item", "alert_vip_package_item", "no_medal_plz_get_medal",
    "retry_already_hero_exist", "no_more_event_point", "buy_only_one_item_limit", "buy_only_one_count_limit",
    "buy_only_one_day_limit", "buy_only_one_month_limit", "no_buy_limit_count", "no_item_remain",
    "exceed_exchange_count", "already_get_coupon_reward", "invalid_coupon_number", "already_get_coupon_number",
    "other_raid_battle_ing", "invalid_char_in_guild_name", "already_get_coupon_tessaly",
    "invalid_coupon_number_tessaly", "error_insert_coupon_tessaly", "invalid_guild_intro",
    "raid_battle_count_reach_max", "price_changed", "game_not_kept", "played_elsewhere",
    "not_guild_member", "already_guild_member", "already_in_guild", "no_longer_member",
    };
    // clang-format on
    return the;
}

// Most codes are simply appended to the common prefix: "no_priv" gives
// "UI_CONST_MESSAGE_TEXT_MSG_no_priv". The method doesn't check whether the code is known, so it
// also builds a key for an unlisted one; `getMessage` does that check beforehand.
std::string ConstMessage::keyOf(const std::string& code)
{
    // The two prefixes must be defined before `others`, whose entries are built from them. An
    // entry in `others` is needed only where the key isn't the common prefix plus the code. For
    // example, "no_special_char" shares the text of "no_special_char_ostrel". A code that is added
    // here must also stand in `codes`, or `getMessage` never asks for its key.
    static const std::string start = "UI_CONST_MESSAGE_TEXT_MSG_", coupon = "UI_COUPON_POPUP_TEXT_ERROR_TEXT_";
    static const std::map<std::string, std::string> others = {
        {"no_special_char", start + "no_special_char_ostrel"},
        {"already_get_coupon_tessaly", coupon + "already_get_coupon_tessaly"},
        {"invalid_coupon_number_tessaly", coupon + "invalid_coupon_number_tessaly"},
        {"error_insert_coupon_tessaly", coupon + "error_insert_coupon_tessaly"},
        {"played_elsewhere", "UI_GAME_SERVER_TEXT_LOGIN_ELSEWHERE"},
        {"raid_battle_count_reach_max", "UI_BATTLE_BOSS_RAID_PAGE_TEXT_MSG_WARNING_END_RAID"},
    };
    const auto other = others.find(code);
    return other == others.end() ? start + code : other->second;
}

std::string ConstMessage::getMessage(const std::string& code)
{
    // Both iterators and the end that is compared with them come from the same static vector, as
    // `codes` returns a reference to it; with a copy for each call they couldn't be compared. The
    // search is linear and case-sensitive. An empty code isn't in the list and comes back empty.
    return std::find(codes().begin(), codes().end(), code) == codes().end() ? code : L::g(keyOf(code));
}

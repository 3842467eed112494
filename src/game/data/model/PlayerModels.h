#pragma once

#include <string>

#include "lib/Bean.h"

/// A player level, and the slots that it unlocks.
struct PlayerLevelNumModel : Bean<PlayerLevelNumModel> {
    int level = 0, next_exp = 0, rune_slot = 0, squad_slot = 0;

    static constexpr auto nodes = fields<&PlayerLevelNumModel::level, &PlayerLevelNumModel::next_exp,
                                         &PlayerLevelNumModel::rune_slot, &PlayerLevelNumModel::squad_slot>();
};

/// A VIP level and its benefits.
struct VipModel : Bean<VipModel> {
    int level = 0, next_exp = 0;
    int inven_max = 0, hero_max = 0, train_max = 0, tax_max = 0, ap_max = 0, bp_max = 0;
    std::string reward_reach, reward_daily; ///< reward texts such as "i7*3 g0*500"
    std::string view_image, view_text, benefit_text;
    double shop_sale = 0; ///< fraction taken off the shop's prices
    std::string hero_view_msg, train_view_msg, inven_view_msg, shop_view_msg, pub_view_msg, gacha_view_msg;
    int fast_attack_max = 0;
    std::string fast_attack_view_msg;

    static constexpr auto nodes =
        fields<&VipModel::level, &VipModel::next_exp, &VipModel::inven_max, &VipModel::hero_max, &VipModel::train_max,
               &VipModel::tax_max, &VipModel::ap_max, &VipModel::bp_max, &VipModel::reward_reach,
               &VipModel::reward_daily, &VipModel::view_image, &VipModel::view_text, &VipModel::benefit_text,
               &VipModel::shop_sale, &VipModel::hero_view_msg, &VipModel::train_view_msg, &VipModel::inven_view_msg,
               &VipModel::shop_view_msg, &VipModel::pub_view_msg, &VipModel::gacha_view_msg, &VipModel::fast_attack_max,
               &VipModel::fast_attack_view_msg>();

    double getSaleRate() const { return shop_sale > 0 ? shop_sale : 0; }
};

/// A tip, shown while a battle loads.
struct TipModel : Bean<TipModel> {
    int id = 0;
    std::string tip;

    static constexpr auto nodes = fields<&TipModel::id, &TipModel::tip>();
};

/// A text that a person in the town says.
struct NpcDialogModel : Bean<NpcDialogModel> {
    int id = 0, type = 0;
    std::string dialog;

    static constexpr auto nodes = fields<&NpcDialogModel::id, &NpcDialogModel::type, &NpcDialogModel::dialog>();
};

/// A product sold for real money.
struct Iap : Bean<Iap> {
    int seq = 0;      ///< number of a currency pack, starting with 1
    std::string code; ///< id in the store
    std::string key;  ///< id in the game
    int type = 0;
    std::string title, sub_title, desc;
    int money = 0, cash = 0, velloc = 0, order = 0;

    static constexpr auto nodes = fields<&Iap::seq, &Iap::code, &Iap::key, &Iap::type, &Iap::title, &Iap::sub_title,
                                         &Iap::desc, &Iap::money, &Iap::cash, &Iap::velloc, &Iap::order>();

    std::string displayMoney; ///< the price as the store writes it; empty until the store has answered
};

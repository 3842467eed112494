#pragma once

#include "game/display/Simple/CBTRemoveCoolTime.h"
#include "game/display/Simple/OneShot.h"
#include "game/display/page/Page.h"
#include "lib/RemainTimer.h"

/// Where the town's taxes are collected: the normal one, which rests between collections; the royal one, which costs
/// seals; and that of the market, which has its hours.
class TaxPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void BuildNormal();
    void BuildRare();
    void BuildSpecial();
    void ShowDxTax(bool great, int amount);

    TextField& text_money_silver = part("text_money_silver");
    TextField& text_acquire_tax = part("text_acquire_tax");

    TextField& normal_count = part("instUITax_0.text_count");
    TextField& normal_state = part("instUITax_0.text_state");
    Button& normal_collect = part("instUITax_0.btn_dotax");
    DisplayObject& text_about_tax_up = part("instUITax_0.text_about_tax_up"); ///< where no waiting time is told
    CBTRemoveCoolTime& remove_cooltime = part("instUITax_0.btn_remove_cooltime");

    TextField& rare_count = part("instUITax_1.text_count");
    TextField& rare_needs = part("instUITax_1.text_need_coin_tax");
    TextField& rare_owned = part("instUITax_1.text_coin_tax");

    TextField& special_time = part("instUITax_2.text_time");
    TextField& special_state = part("instUITax_2.text_state");
    Button& special_collect = part("instUITax_2.btn_dotax");

    OneShot& instDxTaxNormal = part("instDxTaxNormal");
    OneShot& instDxTaxGreate = part("instDxTaxGreate");

    int special_enable = 1; ///< the last that is known here
    RemainTimer rest;       ///< until the next normal collection; may also run while the page is hidden
    Registration collections;
};

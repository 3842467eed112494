#pragma once

#include "game/display/Simple/CBTRemoveCoolTime.h"
#include "game/display/Simple/OneShot.h"
#include "game/display/page/Page.h"
#include "lib/RemainTimer.h"

/// The town's three taxes. The player has to wait between two collections of the normal tax. The royal tax costs seals.
/// The market's tax can be collected only at certain hours.
class TaxPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    bool isBusy() const override { return instDxTaxNormal.visible || instDxTaxGreate.visible; }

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
    CBTRemoveCoolTime& remove_cooltime = part("instUITax_0.btn_remove_cooltime");

    TextField& rare_count = part("instUITax_1.text_count");
    TextField& rare_needs = part("instUITax_1.text_need_coin_tax");
    TextField& rare_owned = part("instUITax_1.text_coin_tax");

    TextField& special_time = part("instUITax_2.text_time");
    TextField& special_state = part("instUITax_2.text_state");
    Button& special_collect = part("instUITax_2.btn_dotax");

    OneShot& instDxTaxNormal = part("instDxTaxNormal");
    OneShot& instDxTaxGreate = part("instDxTaxGreate");

    int special_enable = 1;    ///< state of the market's tax: 0 closed, 1 collected, 2 ready to collect
    RemainTimer market_change; ///< asks the server for the taxes again when the market's hours begin or end
    Registration ticks, collections;
};

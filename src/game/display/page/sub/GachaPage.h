#pragma once

#include "game/display/PageGacha/CGachaEventBox.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/page/Page.h"

/// The gacha: a tab for each kind of gacha draw, with its price in star tickets and its best prizes.
class GachaPage : public Page {
public:
    using Page::Page;

    static void load(); ///< loads the prices and prizes, then opens the page

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

    void ReguestGachaLogicGacha(); ///< draws as many prizes as last time, from the open tab

private:
    static constexpr int kinds = 3;

    void BuildActivated();
    /// Returns the kind of draw on the chosen tab. The first tab has the most expensive kind, which has the highest
    /// number.
    int kind() const { return kinds - tabs.chosen(); }

    Clip& instBG = part("instBG");
    Clip& instIconTicket = part("instIconTicket");
    Tabs& tabs = part("tabs");
    TextField& text_title = part("text_title");
    TextField& text_money = part("text_money");
    CSlotAssetBundle& instSlotBundle = part("instSlotBundle");
    CGachaEventBox& instGachaEvent = part("instGachaEvent");

    int mCurGachaNumber = 0;
};

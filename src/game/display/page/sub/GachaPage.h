#pragma once

#include "game/display/PageGacha/CGachaEventBox.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/page/Page.h"

/// The draws: a tab for each kind, with the stars that it costs and the best that it may bring.
class GachaPage : public Page {
public:
    using Page::Page;

    static void load(); ///< with the draws as they are now

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

    void ReguestGachaLogicGacha(); ///< as many of the current kind as the last time

private:
    static constexpr int kinds = 3;

    void BuildActivated();
    int kind() const { return kinds - tabs.chosen(); } ///< the dearest has the first tab

    Clip& instBG = part("instBG");
    Clip& instIconTicket = part("instIconTicket");
    Tabs& tabs = part("tabs");
    TextField& text_title = part("text_title");
    TextField& text_money = part("text_money");
    CSlotAssetBundle& instSlotBundle = part("instSlotBundle");
    CGachaEventBox& instGachaEvent = part("instGachaEvent");

    int mCurGachaNumber = 0;
};

#pragma once

#include <optional>

#include "game/display/PageShop/CSlotBundleShop.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/page/Page.h"

/// The shop, where gold and friend points buy items. It opens on the tab that it showed last.
class ShopPage : public Page {
public:
    using Page::Page;

    /// Returns the tab that sells the item for gold, if there is one.
    static std::optional<ShopTab> tabOf(const ItemModel& item);

    void onCreated() override;
    void onActivated(std::optional<ShopTab> tab);
    void onChanged() override;

private:
    CSlotBundleShop& instSlotBundle = part("instSlotBundle");
    Clip& instNothing = part("instNothing"); ///< tells players without a VIP level why there are no VIP chests
    TextField& text_desc = part("text_desc");
    TextField& text_money = part("text_money");
    TextField& text_friend_point = part("text_friend_point");
    Tabs& tabs = part("tabs");
};

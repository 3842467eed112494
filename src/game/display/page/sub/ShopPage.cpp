/*
 * Sells the products of the chosen tab and shows the player's cash and friend points. A choice of
 * tab and an opening of the page both clear the product list's page and then call `onChanged`,
 * which rebuilds everything from the current data. If the player's VIP level hides all the
 * products of a tab, a notice names the level that is needed.
 */
#include "game/display/page/sub/ShopPage.h"

#include <algorithm>

#include "game/common/InterDevice.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/PremiumPopupNew.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<ShopPage> announced{
    {.key = "shop", .level = 2, .back_to = "frame", .tracked_as = "상점 화면", .tracked_twice = true}};

namespace {

CSlotBundleShop::Products productsOf(ShopTab tab)
{
    // Shop types start one above the tab's value; `tabOf` makes the reverse step.
    auto products = ItemData::getShopList(int(tab) + 1);
    if (tab == ShopTab::VipPackages)
        std::erase_if(products, [](const auto& product) { return product->grade > GameData::player->vip; });
    return products;
}

} // namespace

std::optional<ShopTab> ShopPage::tabOf(const ItemModel& item)
{
    const auto tab = ShopTab(item.shop_type - 1);
    // A `shop_type` outside the range of tabs gives no tab, so the cast value must be checked
    // before it is used.
    return tab >= ShopTab::Events && tab <= ShopTab::Items ? std::optional(tab) : std::nullopt;
}

void ShopPage::onCreated()
{
    tabs.onChosen([this] {
        instSlotBundle.CleanPage();
        onChanged();
    });
    onTap(part("btn_charge"), "btn_click1", [] { PremiumPopupNew::load(CashLogic::CurrencyPacks); });
    instSlotBundle.SetSprite(*this);
    InterDevice::call_tapjoy_show_placement.update("shop");
}

void ShopPage::onActivated(std::optional<ShopTab> tab)
{
    // The tab is set first because `onChanged` reads it back from `tabs`.
    if (tab) tabs.choose(int(*tab));
    instSlotBundle.CleanPage();
    onChanged();
}

void ShopPage::onChanged()
{
    const auto vip = GameData::getVip();
    text_desc.setText(vip ? vip->shop_view_msg : "");
    text_money.setText(StringUtil::commaInt(GameData::player->cash));
    text_friend_point.setText(StringUtil::commaInt(FriendData::playerMirrin.friend_point));
    const auto tab = ShopTab(tabs.chosen());
    const auto products = productsOf(tab), all = ItemData::getShopList(int(tab) + 1);
    instSlotBundle.Build(products, tab);
    // True only if the VIP filter has removed everything. A tab that has no products at all gets
    // no notice.
    instNothing.visible = products.empty() && !all.empty();
    if (!instNothing.visible) return;
    // The list can't be empty here, as the dereference requires. With grades 3 and 5 and a player
    // at VIP 2, the text's key ends in 3, the lowest level that opens a product.
    const auto first = *std::ranges::min_element(all, {}, [](const auto& product) { return product->grade; });
    instNothing.part<TextField>("text_needs_vip")
        .setText(L::g("UI_CONST_MESSAGE_TEXT_MSG_not_enough_vip_level" + std::to_string(first->grade)));
}

#include "game/display/PageShop/CSlotShop.h"

#include <array>

#include "game/Setting.h"
#include "game/data/ItemData.h"
#include "game/display/onTap.h"
#include "game/display/popup/main/ShopBuyPopup.h"
#include "game/display/popup/main/ShopExchangeFriendPopup.h"

const Announce<CSlotShop> announced;

namespace {

/// How the products of a tab look: the card, and a label on it.
struct TabLook {
    const char* card;
    int mark = 0,           ///< animation frame of `instTabLabel`; 0 hides the label
        mark_in_ostrel = 0; ///< replaces `mark` in the edition for the streaming platform (Ostrel)
};

constexpr std::array<TabLook, 5> looks = {
    {{"card-red", 1, 1}, {"card-gold", 2, 3}, {"card-blue"}, {"card-violet"}, {"card-green"}}};

} // namespace

CSlotShop::CSlotShop(const ArtNode& art) : Clip(art)
{
    onTap(instBtnBuy.btn, "btn_click1", [this] { buy(); });
}

void CSlotShop::Build(const std::shared_ptr<const ItemModel>& product, ShopTab tab)
{
    tab_ = tab;
    visible = product != nullptr;
    instSlot.BuildOnObject(product);
    if (!product) return;

    const TabLook& look = looks.at(std::size_t(tab));
    const int mark = Setting::IS_OSTREL ? look.mark_in_ostrel : look.mark;
    const bool is_for_friends = tab == ShopTab::FriendPoints;
    instCard.setLook(look.card);
    instTabLabel.visible = mark > 0;
    instTabLabel.stopAt(mark);
    text_name.setText(product->name);
    instBtnBuy.SetText(is_for_friends ? product->friend_price : ItemData::getPrice(*product), is_for_friends);
}

void CSlotShop::buy()
{
    if (tab_ == ShopTab::FriendPoints)
        Popup::open<ShopExchangeFriendPopup>(instSlot.itemModel());
    else
        Popup::open<ShopBuyPopup>(instSlot.itemModel());
}

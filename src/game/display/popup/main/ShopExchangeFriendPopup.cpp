#include "game/display/popup/main/ShopExchangeFriendPopup.h"

#include "game/data/FriendData.h"
#include "game/data/model/ItemModel.h"
#include "game/display/GameView.h"
#include "game/logic/FriendLogic.h"
#include "lib/StringUtil.h"

const Announce<ShopExchangeFriendPopup> announced;

void ShopExchangeFriendPopup::load(const std::shared_ptr<ItemModel>& product)
{
    GameView::openPopup("friend_buy", with(product));
}

void ShopExchangeFriendPopup::onCreated()
{
    instCount.changed = [this] { buildPrice(); };
    onTap(part("btn_buy"), "btn_click1", [this] { buy(); });
    onTap(part("btn_close"), "btn_click2", [this] { close(); });
}

void ShopExchangeFriendPopup::onActivated(std::shared_ptr<ItemModel> product)
{
    const PlayerMirrin& own = FriendData::playerMirrin;
    instSlot.BuildOnObject(product);
    text_name.setText(product->name);
    text_desc.setText(product->desc);
    text_own_cash.setText(StringUtil::commaInt(own.friend_point) + "/" + StringUtil::commaInt(own.friend_point_max));
    instCount.choose(1);
}

int ShopExchangeFriendPopup::price() const
{
    return instSlot.itemModel()->friend_price * instCount.count();
}

void ShopExchangeFriendPopup::buildPrice()
{
    text_price.setText(StringUtil::commaInt(price()));
}

void ShopExchangeFriendPopup::buy()
{
    close();
    FriendLogic::buy(instSlot.itemModel()->id, instCount.count(), price());
}

/*
 * Buys a product for friend points. The price shown and the price sent both come from `price()`.
 */
#include "game/display/popup/main/ShopExchangeFriendPopup.h"

#include "game/data/FriendData.h"
#include "game/display/GameView.h"
#include "game/logic/FriendLogic.h"
#include "lib/StringUtil.h"

const Announce<ShopExchangeFriendPopup> announced{{.key = "friend_buy"}};

void ShopExchangeFriendPopup::buildPrice()
{
    const PlayerMirrin& own = FriendData::playerMirrin;
    text_price.setText(StringUtil::commaInt(price()));
    // Shows the points together with their maximum, unlike the plain amount of gold in
    // `ShopBuyPopup`.
    text_own_cash.setText(StringUtil::outOf(own.friend_point, own.friend_point_max));
}

void ShopExchangeFriendPopup::act()
{
    FriendLogic::buy(item().id, count(), price());
}

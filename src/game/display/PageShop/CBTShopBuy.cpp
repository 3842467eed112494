/*
 * Shows one of two clips, each with its own "instTxt", and writes the price only into the visible
 * one.
 */
#include "game/display/PageShop/CBTShopBuy.h"

#include "lib/StringUtil.h"

const Announce<CBTShopBuy> announced;

void CBTShopBuy::SetText(int price, bool is_in_friend_points)
{
    mc.visible = !is_in_friend_points;
    mc_friend.visible = is_in_friend_points;
    (is_in_friend_points ? mc_friend : mc).part<TextField>("instTxt").setText(StringUtil::commaInt(price));
}

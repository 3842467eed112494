/*
 * Shows what the next battle of a kind costs and in which currency. BattleCost decides the way of
 * paying, and Build shows only the matching icon. Build has to run again when the player's means
 * change, because the cost is read only there.
 */
#include "game/display/PageBattle/CBTGoBattlePVP.h"

#include "game/common/data/ImageResource.h"
#include "game/data/BattleCost.h"
#include "game/data/model/ItemModel.h"
#include "lib/StringUtil.h"

const Announce<CBTGoBattlePVP> announced;

void CBTGoBattlePVP::Build(Battle::Kind kind)
{
    const BattleCost cost = BattleCost::of(kind);
    btn.setLook(cost.way == BattleCost::Cash ? "special" : "confirm");
    instPoints.setLook(kind == Battle::Arena ? "icon-bp" : kind == Battle::Dungeon ? "icon-dp" : "icon-rp");
    instPoints.visible = cost.way == BattleCost::Points;
    instPotion.visible = cost.way == BattleCost::Potion;
    instCash.visible = cost.way == BattleCost::Cash;
    text_cost.setText(StringUtil::commaInt(cost.amount));
    if (cost.potion) ImageResource::show(instPotion, "images", cost.potion->image, "png");
}

/*
 * Heroes and item models count as the same when their ids match, whatever their other fields hold;
 * reward objects decide through their own method.
 */
#include "game/display/Slot/CellBundle.h"

#include "game/data/bean/Hero.h"
#include "game/data/model/ItemModel.h"

bool isSame(const Hero& one, const Hero& other)
{
    return one.hero_id == other.hero_id;
}

bool isSame(const ItemModel& one, const ItemModel& other)
{
    return one.id == other.id;
}

bool isSame(const RewardObject& one, const RewardObject& other)
{
    return one.isSame(other);
}

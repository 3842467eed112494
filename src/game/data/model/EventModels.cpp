/*
 * Hands the experience event's countdown to `refreshAtEnd`, and unpacks an attendance day's reward
 * code, keeping only the first object.
 */
#include "game/data/model/EventModels.h"

#include "game/data/CReward.h"
#include "game/data/Refresh.h"

DoubleEventModel::DoubleEventModel()
{
    refreshAtEnd(remain, Refresh::Draws);
}

void AttendanceModel::setData(const Element& attendance)
{
    Bean::setData(attendance);
    CReward list;
    list.MakeDataWithCode(reward);
    rewardObject = list.reward_list.empty() ? nullptr : list.reward_list.front();
}

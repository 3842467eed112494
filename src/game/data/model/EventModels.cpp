#include "game/data/model/EventModels.h"

#include "game/data/CReward.h"
#include "game/data/Refresh.h"

DoubleEventModel::DoubleEventModel()
{
    refreshAtEnd(doublie_updater, Refresh::Draws);
}

void DoubleEventModel::setData(const Element& double_event)
{
    Bean::setData(double_event);
    doublie_updater.setCount(remain);
}

void AttendanceModel::setData(const Element& attendance)
{
    Bean::setData(attendance);
    CReward list;
    list.MakeDataWithCode(reward);
    rewardObject = list.reward_list.empty() ? nullptr : list.reward_list.front();
}

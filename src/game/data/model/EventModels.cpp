#include "game/data/model/EventModels.h"

#include "game/data/CReward.h"
#include "game/logic/ItemLogic.h"

DoubleEventModel::DoubleEventModel()
{
    doublie_updater.complete.register_(&ItemLogic::reqGachaPageOnly);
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

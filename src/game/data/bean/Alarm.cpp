/*
 * Replaces the town's messages with each answer, and refreshes them when `pool_time` runs out.
 */
#include "game/data/bean/Alarm.h"

#include "game/data/Refresh.h"

Alarm::Alarm()
{
    refreshAtEnd(pool_time, Refresh::Alarm);
}

void Alarm::setData(const Element& alarm)
{
    Bean::setData(alarm.child("base"));
    msg_list.clear();
    for (const Element& msg : alarm.child("msg_list").children("msg")) msg_list.push_back(msg.text());
}

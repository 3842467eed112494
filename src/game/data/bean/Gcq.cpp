/*
 * Reads a conquest with its schedule, and turns `next_remain` into the state that screens show.
 * That one number is either a countdown in seconds or a negative mark.
 */
#include "game/data/bean/Gcq.h"

#include "game/data/Days.h"

void GcqMainModel::setData(const Element& gcq_main)
{
    Bean::setData(gcq_main);
    const Element next_time = gcq_main.child("next_time");
    // An answer without a schedule keeps the previous one.
    if (!next_time) return;
    next_remain = next_time.integer("next_remain");
    next_start = next_time.real("next_start");
    next_end = next_time.real("next_end");
    day_name = next_time.text("day_name");
    day_start = next_time.text("day_start");
    day_end = next_time.text("day_end");
    next_remain_updater.setCount(next_remain);
    ing_remain.setCount(next_time.integer("ing_remain"));
    occur_days = next_time.text("days");
    day_map = placesOfDays(occur_days);
    last_day = next_time.integer("last_day");
    month = next_time.integer("month");
}

GcqMainModel::StateView GcqMainModel::getStateView() const
{
    constexpr int rewards = -10, open = -1, soon = 7200;
    if (next_remain == rewards) return StateView::Rewards;
    if (next_remain == open) return StateView::Open;
    // 7200 seconds still count as soon, 7201 don't. Zero and unknown negative values count as
    // closed.
    return next_remain >= 1 && next_remain <= soon ? StateView::Soon : StateView::Closed;
}

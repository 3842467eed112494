/*
 * Plays a queue of messages on a timer. `Build()` replaces the queue, and `nextMsg()` shows one
 * message, removes it and sets the timer for the next call until the queue is empty.
 */
#include "game/display/PageFrame/AlarmSlot.h"

#include <algorithm>

#include "game/data/bean/Alarm.h"

const Announce<AlarmSlot> announced;

AlarmSlot::AlarmSlot(const ArtNode& art) : Clip(art)
{
    ignorePointerWithChildren();
    visible = false;
}

void AlarmSlot::Build(const Alarm& alarm)
{
    messages_.assign(alarm.msg_list.begin(), alarm.msg_list.end());
    notice_ = alarm.notice;
    // Even a time of 0 shows each message for a second.
    seconds_each_ = std::max(1, alarm.msg_time);
    // Otherwise, the previous alarm's timer would cut the first new message short.
    next_.cancel();
    visible = alarm.available != 0 && (!messages_.empty() || !notice_.empty());
    if (visible) nextMsg();
}

void AlarmSlot::nextMsg()
{
    if (messages_.empty()) { // shows the notice, or keeps the last message if there is no notice
        if (!notice_.empty()) text_desc.setMarkup(notice_);
        return;
    }
    text_desc.setMarkup(messages_.front());
    messages_.pop_front();
    next_ = Clock::after(seconds_each_ * 1000.0, [this] { nextMsg(); });
}

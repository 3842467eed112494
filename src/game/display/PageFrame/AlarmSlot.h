#pragma once

#include <deque>

#include "platform/Classes.h"
#include "platform/Clock.h"
#include "platform/TextField.h"

struct Alarm;

/// The strip above the town. Shows the server's messages one after another, then keeps showing the server's notice.
class AlarmSlot : public Clip {
public:
    explicit AlarmSlot(const ArtNode& art);

    void Build(const Alarm& alarm);

private:
    void nextMsg();

    TextField& text_desc = part("text_desc");

    std::deque<std::string> messages_;
    std::string notice_;
    int seconds_each_ = 0;
    Clock::Timer next_;
};

#pragma once

#include <string>
#include <vector>

#include "lib/Bean.h"
#include "lib/RemainTimer.h"

/// Messages that the town shows one after another, followed by a permanent notice.
struct Alarm : Bean<Alarm> {
    int available = 0;
    RemainTimer pool_time; ///< until the next messages are requested
    int msg_time = 0, msg_count = 0;
    std::string notice;

    static constexpr auto nodes =
        fields<&Alarm::available, &Alarm::pool_time, &Alarm::msg_time, &Alarm::msg_count, &Alarm::notice>();

    std::vector<std::string> msg_list;

    Alarm();
    void setData(const Element& alarm);
};

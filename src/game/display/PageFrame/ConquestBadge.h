#pragma once

#include <string>

#include "platform/Classes.h"
#include "platform/TextField.h"

struct ConquestSchedule;

/// The badge in the town for a conquest that begins soon or is running.
class ConquestBadge : public Clip {
public:
    using Clip::Clip;

    void Build(const ConquestSchedule* schedule, const std::string& conquest); ///< hidden if `schedule` is null

private:
    TextField& text_remain = part("text_remain");
};

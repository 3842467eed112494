#pragma once

#include <string>

#include "platform/Classes.h"
#include "platform/TextField.h"

struct ConquestSchedule;

/// Tells in the town that a conquest begins soon, or runs.
class ConquestBadge : public Clip {
public:
    using Clip::Clip;

    void Build(const ConquestSchedule* schedule, const std::string& conquest); ///< null: none is held

private:
    TextField& text_remain = part("text_remain");
};

#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

struct GcqMainModel;

/// The badge in the town for a conquest that begins soon or is running.
class ConquestBadge : public Clip {
public:
    using Clip::Clip;

    /// Hides the badge if `schedule` is null.
    void Build(const GcqMainModel* schedule);

private:
    TextField& text_remain = part("text_remain");
};

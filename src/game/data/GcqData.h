#pragma once

#include <memory>
#include <vector>

#include "game/data/bean/Gcq.h"

/// The rewards of the conquests.
class GcqData {
public:
    static void initModel(const Element& answer);
    static std::vector<std::shared_ptr<const GcqRewardModel>> getRewardList(int gcq_id);
};

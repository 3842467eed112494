#pragma once

#include "game/display/Slot/CSlotAsset.h"

class QuestPage;
struct Quest;

/// A row of the quest page: what is to be done, what it brings, and the way there.
class CSlotQuest : public Clip {
public:
    using Clip::Clip;

    void Build(QuestPage& page, const std::shared_ptr<Quest>& quest, std::function<void(CSlotAsset&)> picked);

private:
    void showRewards(const Quest& quest, const std::function<void(CSlotAsset&)>& picked);
};

#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "platform/Button.h"

struct Quest;

/// A row of the quest page: the task, its rewards, and a button that leads to the task.
class CSlotQuest : public Clip {
public:
    explicit CSlotQuest(const ArtNode& art);

    void Build(const std::shared_ptr<Quest>& quest);

    /// Cells for additional rewards, such as items. The basic reward, such as 500 silver, is a text.
    const std::vector<CSlotAsset*> instSlot = parts<CSlotAsset>("instSlot_", 2);

private:
    void showRewards();

    Button& btn_go = part("btn_go");
    Button& btn_acquire = part("btn_acquire");
    std::shared_ptr<Quest> quest_;
};

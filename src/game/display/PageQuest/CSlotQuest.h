#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "platform/Button.h"

struct Quest;

/// A row of the quest page: what is to be done, what it brings, and the way there.
class CSlotQuest : public Clip {
public:
    explicit CSlotQuest(const ArtNode& art);

    void Build(const std::shared_ptr<Quest>& quest);

    const std::vector<CSlotAsset*> instSlot = parts<CSlotAsset>("instSlot_", 2); ///< what it brings besides

private:
    void showRewards();

    Button& btn_go = part("btn_go");
    Button& btn_acquire = part("btn_acquire");
    std::shared_ptr<Quest> quest_;
};

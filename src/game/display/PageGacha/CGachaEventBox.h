#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "platform/Button.h"

/// The event on the gacha page: the points that the player has earned with gacha draws, and the reward for them.
class CGachaEventBox : public Clip {
public:
    explicit CGachaEventBox(const ArtNode& art);

    void Build();

private:
    void BuildGauge(bool done, int points, int full);

    DisplayObject& instblank = part("instblank");
    DisplayObject& instEvent = part("instEvent");
    CSlotAsset& instItem = part("instEvent.instItem");
    TextField& text_name = part("instEvent.text_name");
    TextField& text_desc = part("instEvent.text_desc");
    DisplayObject& instMask = part("instEvent.instGauge.instMask");
    TextField& text_num = part("instEvent.instGauge.text_num");
    DisplayObject& instComplete = part("instEvent.instGauge.instComplete");
    Button& btn_reward = part("instEvent.btn_reward");
    DisplayObject& dis_btn = part("instEvent.dis_btn");
    TextField& lbl_event_btn_text1 = part("instEvent.lbl_event_btn_text1");
};

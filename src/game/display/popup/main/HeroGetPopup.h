#pragma once

#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"

/// Presents a rare hero among the temple's offers, with the initial stats. A tap on the popup closes it.
class HeroGetPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<const HeroModel> hero, std::function<void()> then);
    void onDeactivated() override;

private:
    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    TextField& text_title = part("text_title");
    TextField& text_grade = part("text_grade");
    TextField& text_type = part("text_type");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
    std::function<void()> then_;
};

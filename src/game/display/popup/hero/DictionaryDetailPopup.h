#pragma once

#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"
#include "platform/Scroll.h"

/// The details of a hero in the collection book: initial stats, skills and story.
class DictionaryDetailPopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::shared_ptr<const HeroModel>& model); ///< does nothing if `model` is null

    void onCreated() override;
    void onActivated(std::shared_ptr<const HeroModel> model);

private:
    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    CUIStatsDictionary& instUIStats = part("instUIStats");
    CSlotSkillBundle& instSlotSkillBundle = part("instSlotSkillBundle");
    TextField& text_type = part("text_type");
    TextField& text_grade = part("text_grade");
    Scroll& story = part("story");
    TextField& text_desc = part("story.text_desc");
};

#pragma once

#include <array>

#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"

/// Shown when the player gets a hero that they already have. The second copy enhances the hero: the stats rise, and
/// a star falls onto the hero's card.
class ComposeSuccessPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    /// `is_of_event`: the hero belongs to an event, so a toast is shown after the popup.
    void onActivated(std::shared_ptr<Hero> hero, bool is_of_event);
    void onDeactivated() override;

private:
    using Stats = std::array<int, 4>;

    Stats statsOf(int enhance_less) const;
    void show(int enhance_less);
    void strike();
    void reBuild();
    void initEffect();

    Button& btn_ok = part("btn_ok");
    CSlotHeroCur& instSlotHeroCur = part("instSlotHeroCur");
    TextField& text_level = part("text_level");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
    std::vector<TextField*> text_stat_add = parts<TextField>("text_stat_add_", 4);
    std::vector<Clip*> effects = parts<Clip>("effect", 3, 1); ///< animations: a star falls onto the hero's card
    std::vector<Clip*> marks = parts<Clip>("instMark", 3, 1); ///< the stars on the card, one for each enhancement
    Clip& instCountEffect = part("instCountEffect");

    std::shared_ptr<Hero> hero_;
    bool is_of_event_ = false;
    bool moves_ = false; ///< whether the animations are playing; the OK button works only afterwards
};

#pragma once

#include "game/data/model/HeroModel.h"
#include "game/display/Simple/DragScroll.h"
#include "game/display/Slot/CSlotHeroCur.h"

/// All heroes of a grade side by side, which the player drags along. However many there are, seven cards show them: one
/// that has left the window takes the next hero.
class DictionaryScroll : public Clip, private DragScroll {
public:
    explicit DictionaryScroll(const ArtNode& art);

    void init(int grade); ///< those whom the game announces come first
    void gotoTop();       ///< and tells anew what the player has

private:
    void fill(bool anew = false);
    void OnMouseDown() override;
    void OnMouseMove() override;
    void OnMouseUp() override {}

    static constexpr std::size_t cards = 7;

    Clip& instStrip = part("instStrip");
    std::vector<CSlotHeroCur*> instCard = parts<CSlotHeroCur>("instStrip.instCard_", int(cards));
    std::array<std::size_t, cards> shown_{}; ///< the number of the hero on each card
    std::vector<std::shared_ptr<HeroModel>> heroes_;
    double press_ = 0, start_ = 0;
};

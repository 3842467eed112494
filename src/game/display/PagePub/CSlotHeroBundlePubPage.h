#pragma once

#include "game/display/Slot/CSlotHero.h"

/// The six places of the temple, where heroes offer their service. One of them is chosen. Who has just arrived stands
/// there in a hood until he is unveiled.
class CSlotHeroBundlePubPage : public Clip {
public:
    using Clip::Clip;

    void Create();
    void BuildOnHeroModel(); ///< shows who is there now; among new ones the first place is chosen, empty or not

    void hood(int places); ///< from the first one on; who is unveiled is chosen
    int hooded() const { return hooded_; }
    void choose(const HeroModel& hero); ///< when he is there

    int GetCurSelectSlotIndex() const { return selected_; }
    std::shared_ptr<const HeroModel> GetCurSelectHeroModel() const;

    std::function<void()> chosen; ///< hears of each choice

private:
    using Offers = std::array<int, 6>;

    void choose(int index);
    void showPlaces();

    std::vector<CSlotHero*> cells_ = parts<CSlotHero>("instSlot_", 6);
    std::vector<DisplayObject*> hoods_ = parts<DisplayObject>("hood_", 6);
    std::vector<Clip*> flashes_ = parts<Clip>("flash_", 6);
    Offers offers_{}; ///< hero ids
    int selected_ = 0, hooded_ = 0;
};

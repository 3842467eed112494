#pragma once

#include "game/display/Slot/CSlotHero.h"

/// The six places of the temple, where heroes offer their service. One of them is chosen.
class CSlotHeroBundlePubPage : public Clip {
public:
    using Clip::Clip;

    void Create();
    void BuildOnHeroModel(); ///< shows who is there now; among new ones the first place is chosen, empty or not

    int GetCurSelectSlotIndex() const { return selected_; }
    std::shared_ptr<HeroModel> GetCurSelectHeroModel() const { return cells_[std::size_t(selected_)]->GetHeroModel(); }

    std::function<void()> chosen; ///< hears of each choice

private:
    using Offers = std::array<int, 6>;

    void choose(int index);

    std::vector<CSlotHero*> cells_ = parts<CSlotHero>("instSlot_", 6);
    Offers offers_{}; ///< hero ids
    int selected_ = 0;
};

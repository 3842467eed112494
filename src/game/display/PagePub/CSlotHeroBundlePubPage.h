#pragma once

#include "game/display/Slot/CSlotHero.h"

/// The six places of the temple, where the player can hire heroes. One place is chosen. New heroes wear a hood until
/// they are revealed.
class CSlotHeroBundlePubPage : public Clip {
public:
    using Clip::Clip;

    void Create();
    /// Shows the heroes on offer. If they have changed since the last call, chooses the first place, even if it is
    /// empty.
    void BuildOnHeroModel();

    /// Puts hoods on the first `places` heroes and reveals the others. Chooses the hero that this call has revealed, if
    /// any.
    void hood(int places);
    int hooded() const { return hooded_; }
    void choose(const HeroModel& hero); ///< does nothing if the temple doesn't offer the hero
    void chooseFirst() { choose(0); }

    int GetCurSelectSlotIndex() const { return selected_; }
    std::shared_ptr<const HeroModel> GetCurSelectHeroModel() const;

    std::function<void()> chosen; ///< called after each choice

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

#pragma once

#include "game/display/Slot/CSlotHero.h"

/// The six places for heroes whom the player can hire in the temple, which the code calls "pub". One place is selected.
/// New heroes wear a hood until they are revealed.
class CSlotHeroBundlePubPage : public Clip {
public:
    explicit CSlotHeroBundlePubPage(const ArtNode& art);

    /// Shows the heroes on offer. If the heroes have changed, selects the first place.
    void BuildOnHeroModel();

    /// Hides the first `places` heroes under hoods and reveals the others. Selects the first newly revealed hero.
    void hood(int places);
    int hooded() const { return hooded_; }
    void choose(const HeroModel& hero); ///< does nothing if the hero is in none of the places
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

#pragma once

#include "game/data/HeroData.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/Tooltip/CTooltipHero.h"

/// A list of heroes, one page at a time. A page has four cards, unless the layout file (`.xml`) sets another number
/// (see SlidingPages.h).
class CSlotHeroBundle : public CellBundle<CSlotHero, CTooltipHero, &CSlotHero::GetHero> {
public:
    explicit CSlotHeroBundle(const ArtNode& art);

    CSlotHero::View view = CSlotHero::View::Plain;
    std::function<void(const std::shared_ptr<Hero>& hero)> chosen; ///< called when a hero is tapped

    /// Shows the heroes. `places` is the number of unlocked cards: the cards after them show a lock.
    void Build(HeroData::HeroList heroes, std::optional<int> places = {});
    void CleanPage() { pages_.CleanPage(); } ///< returns to the first page; call it before showing another list
    void ShowPageOf(const std::shared_ptr<Hero>& hero);

    /// Returns the hero in a cell of the current page, or null. `cell` counts from 0.
    std::shared_ptr<Hero> FindHero(std::size_t cell) const;

private:
    void ShowSelected(CSlotHero& card) override;
    void fill(CSlotHero& card, std::size_t entry);

    HeroData::HeroList heroes_;
    std::optional<int> places_;
    SlidingPages pages_;
};

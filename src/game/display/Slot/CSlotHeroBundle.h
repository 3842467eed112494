#pragma once

#include "game/data/HeroData.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/Slot/CellBundle.h"
#include "game/display/Slot/SlidingPages.h"
#include "game/display/Tooltip/CTooltipHero.h"

/// A list of heroes of any length, a page at a time. As it is, a page has four; other lists lay out their own, as
/// SlidingPages.h tells.
class CSlotHeroBundle : public CellBundle<CSlotHero, CTooltipHero, &CSlotHero::GetHero> {
public:
    explicit CSlotHeroBundle(const ArtNode& art);

    CSlotHero::View view = CSlotHero::View::Plain;
    std::function<void(const std::shared_ptr<Hero>& hero)> chosen; ///< hears of a tap on a hero

    /// What lies past the places is locked, if there is an end of them; also heroes who have none.
    void Build(HeroData::HeroList heroes, std::optional<int> places = {});
    void CleanPage() { pages_.CleanPage(); } ///< before another list is built
    void ShowPageOf(const std::shared_ptr<Hero>& hero);

    std::shared_ptr<Hero> FindHero(std::size_t cell) const; ///< on the page that is shown, from 0; or null

private:
    void ShowSelected(CSlotHero& card) override;
    void fill(CSlotHero& card, std::size_t entry);

    HeroData::HeroList heroes_;
    std::optional<int> places_;
    SlidingPages pages_;
};

/*
 * Shows a list of heroes page by page. The pager turns a cell and an entry into a call to `fill`,
 * and a tap goes through ShowSelected to `chosen`.
 */
#include "game/display/Slot/CSlotHeroBundle.h"

const Announce<CSlotHeroBundle> announced;

CSlotHeroBundle::CSlotHeroBundle(const ArtNode& art)
    : CellBundle(art), pages_(*this, [this](std::size_t cell, std::size_t entry) { fill(*cells()[cell], entry); })
{
    pages_.swiped = [this](bool) { closeTooltip(); };
    pages_.always_clicks = true;
}

void CSlotHeroBundle::Build(HeroData::HeroList heroes, std::optional<int> places)
{
    heroes_ = std::move(heroes);
    places_ = places;
    // Unlocked places count as entries even without heroes: 3 heroes and 6 places give 6 entries.
    pages_.Build(std::size_t(std::max(int(heroes_.size()), places.value_or(0))));
    updateSelection();
}

void CSlotHeroBundle::ShowPageOf(const std::shared_ptr<Hero>& hero)
{
    // Compares pointers, not ids, so another object for the same hero isn't found, and the page
    // then stays as it is.
    if (const auto found = std::ranges::find(heroes_, hero); found != heroes_.end())
        pages_.ShowPageOf(std::size_t(found - heroes_.begin()));
}

std::shared_ptr<Hero> CSlotHeroBundle::FindHero(std::size_t cell) const
{
    // If the page starts at entry 4, cell 1 is entry 5.
    const std::size_t entry = pages_.first() + cell;
    return entry < heroes_.size() ? heroes_[entry] : nullptr;
}

void CSlotHeroBundle::fill(CSlotHero& card, std::size_t entry)
{
    card.BuildOn(entry < heroes_.size() ? heroes_[entry] : nullptr, view);
    // Must follow BuildOn, which clears the lock. Cards past the unlocked places are locked even
    // if they hold a hero.
    card.ShowLock(places_ && int(entry) >= *places_);
    highlight(card);
}

void CSlotHeroBundle::ShowSelected(CSlotHero& card)
{
    const auto hero = card.GetHero(); // a copy, because callbacks may rebuild the list
    CellBundle::ShowSelected(card);
    if (chosen) chosen(hero);
}

#include "game/display/Slot/CSlotHeroBundle.h"

const Announce<CSlotHeroBundle> announced;

CSlotHeroBundle::CSlotHeroBundle(const ArtNode& art)
    : CellBundle(art), pages_(*this, [this](std::size_t cell, std::size_t entry) { fill(*cells()[cell], entry); })
{
    pages_.swiped = [this] { closeTooltip(); };
}

void CSlotHeroBundle::Build(HeroData::HeroList heroes, std::optional<int> places)
{
    closeTooltip();
    heroes_ = std::move(heroes);
    places_ = places;
    pages_.Build(places ? std::size_t(*places) : heroes_.size());
}

void CSlotHeroBundle::fill(CSlotHero& card, std::size_t entry)
{
    card.BuildOn(entry < heroes_.size() ? heroes_[entry] : nullptr, view);
    card.ShowLock(places_ && int(entry) >= *places_);
    if (selected_ && card.GetHero() == selected_) card.Selected();
}

void CSlotHeroBundle::DisplaySelected(const std::shared_ptr<Hero>& hero)
{
    selected_ = hero;
    for (CSlotHero* card : cells()) hero && card->GetHero() == hero ? card->Selected() : card->UnSelected();
}

void CSlotHeroBundle::ShowSelected(CSlotHero& card)
{
    selected_ = card.GetHero();
    CellBundle::ShowSelected(card);
    if (chosen) chosen(selected_);
}

void CSlotHeroBundle::UnSelected()
{
    selected_.reset();
    CellBundle::UnSelected();
}

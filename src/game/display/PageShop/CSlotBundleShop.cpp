/*
 * Stores the products of a tab and leaves paging to `pages_`, which gets `fill()` as its callback
 * for pairing cells with entries.
 */
#include "game/display/PageShop/CSlotBundleShop.h"

const Announce<CSlotBundleShop> announced;

CSlotBundleShop::CSlotBundleShop(const ArtNode& art)
    : CellBundle(art), pages_(*this, [this](std::size_t cell, std::size_t entry) { fill(cell, entry); })
{
    pages_.swiped = [this](bool) { closeTooltip(); };
}

void CSlotBundleShop::Build(Products products, ShopTab tab)
{
    // `fill()` reads both members, so they are set before the pages are built.
    products_ = std::move(products);
    tab_ = tab;
    pages_.Build(products_.size());
    updateSelection();
}

void CSlotBundleShop::fill(std::size_t cell, std::size_t entry)
{
    // An entry past the end becomes null, which hides the place.
    places_[cell]->Build(entry < products_.size() ? products_[entry] : nullptr, tab_);
    highlight(*cells()[cell]);
}

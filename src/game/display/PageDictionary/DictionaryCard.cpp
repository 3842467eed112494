/*
 * Leaves the hero model to the inner card. A tap asks that card for it, so the handler opens
 * whichever hero `Build()` has shown last.
 */
#include "game/display/PageDictionary/DictionaryCard.h"

#include "game/display/onTap.h"
#include "game/display/popup/hero/DictionaryDetailPopup.h"

const Announce<DictionaryCard> announced;

DictionaryCard::DictionaryCard(const ArtNode& art) : Clip(art)
{
    onTap(instCard, "btn_click1", [this] { DictionaryDetailPopup::load(instCard.getHeroModel()); });
}

void DictionaryCard::Build(const std::shared_ptr<const HeroModel>& hero)
{
    instCard.BuildForCatalogue(hero);
}

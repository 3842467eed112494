/*
 * Limits the hero list by the player's VIP data. When the training manager notifies its watchers,
 * only the status of the cards is redrawn, not the whole list.
 */
#include "game/display/PageHero/CSlotHeroBundleHeroPage.h"

#include "game/control/HeroTrainManager.h"
#include "game/data/GameData.h"
#include "game/data/model/PlayerModels.h"

const Announce<CSlotHeroBundleHeroPage> announced;

CSlotHeroBundleHeroPage::CSlotHeroBundleHeroPage(const ArtNode& art) : CSlotHeroBundle(art)
{
    view = CSlotHero::View::Status;
    trainings_ = HeroTrainManager::getManager().watch([this] {
        for (CSlotHero* card : cells()) card->BuildStatus();
    });
}

void CSlotHeroBundleHeroPage::Build(const HeroData::HeroList& heroes)
{
    // Without VIP data the number of places is unknown, so the list is built empty even if
    // `heroes` isn't.
    const auto vip = GameData::getVip();
    if (vip)
        CSlotHeroBundle::Build(heroes, vip->hero_max);
    else
        CSlotHeroBundle::Build({});
}

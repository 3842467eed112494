/*
 * Keeps the heroes on offer, the selected place and the number of hooded places in step. Hoods
 * cover the places from the first up to `hooded_`, so lowering that number reveals heroes from the
 * back to the front. Every change of the selection ends in `choose(int)`, which redraws all places
 * and then calls `chosen`.
 */
#include "game/display/PagePub/CSlotHeroBundlePubPage.h"

#include <algorithm>

#include "game/common/data/ImageResource.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/TutorialLogic.h"

const Announce<CSlotHeroBundlePubPage> announced;

CSlotHeroBundlePubPage::CSlotHeroBundlePubPage(const ArtNode& art) : Clip(art)
{
    for (std::size_t i = 0; i < cells_.size(); ++i)
        cells_[i]->picked = [this, i](CSlotHero&) {
            // When the tutorial check fails, a tap selects the current place again, so the
            // selection stays but `chosen` is still called.
            choose(TutorialLogic::chkTutorial("select_hero") ? int(i) : selected_);
        };
}

void CSlotHeroBundlePubPage::BuildOnHeroModel()
{
    const auto offers = GameData::player_hero.pub;
    // Stores the new ids and compares them with the old ones in one step. If all six are equal,
    // the selection is kept.
    const bool is_new = offers != std::exchange(offers_, offers);
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        const auto model = HeroData::getModel(offers[i]);
        cells_[i]->BuildOnHeroModel(model);
        // Load the large picture before the hero is revealed.
        if (model && hooded_ > 0) ImageResource::request("images", model->image, {}, "", "png");
    }
    showPlaces();
    choose(is_new ? 0 : selected_);
}

// Going from 6 to 5 reveals the place with index 5, plays its flash and selects it. Going from 6
// to 3 reveals three places, but only index 3 flashes. The early return also keeps `places` a
// valid index, as 6 would be past the end.
void CSlotHeroBundlePubPage::hood(int places)
{
    const int before = std::exchange(hooded_, places);
    showPlaces();
    if (places >= before) return;
    flashes_[places]->playFrom(1);
    choose(places);
}

void CSlotHeroBundlePubPage::choose(const HeroModel& hero)
{
    const auto place = std::ranges::find(offers_, hero.id);
    if (place != offers_.end()) choose(int(place - offers_.begin()));
}

std::shared_ptr<const HeroModel> CSlotHeroBundlePubPage::GetCurSelectHeroModel() const
{
    // A selected hero under a hood isn't given out: with 3 hoods, places 0 to 2 return null.
    return selected_ < hooded_ ? nullptr : cells_[selected_]->GetHeroModel();
}

void CSlotHeroBundlePubPage::showPlaces()
{
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        hoods_[i]->visible = int(i) < hooded_;
        // An empty place hides its cell too, but can still wear a hood.
        cells_[i]->visible = cells_[i]->GetValid() && !hoods_[i]->visible;
    }
}

// An empty place can be selected, but isn't drawn as such. `chosen` comes last, so that it sees
// the finished selection.
void CSlotHeroBundlePubPage::choose(int index)
{
    constexpr double closed = 0.45; ///< alpha of places that the player can't choose during the tutorial

    selected_ = index;
    const bool is_open = TutorialLogic::chkTutorial("select_hero");
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        const bool is_chosen = int(i) == index;
        if (is_chosen && cells_[i]->GetValid())
            cells_[i]->Selected();
        else
            cells_[i]->UnSelected();
        cells_[i]->alpha = is_chosen || is_open ? 1 : closed;
    }
    if (chosen) chosen();
}

#include "game/display/PagePub/CSlotHeroBundlePubPage.h"

#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/logic/TutorialLogic.h"

const Announce<CSlotHeroBundlePubPage> announced;

void CSlotHeroBundlePubPage::Create()
{
    for (std::size_t i = 0; i < cells_.size(); ++i)
        cells_[i]->picked = [this, i](CSlotHero&) {
            choose(TutorialLogic::chkTutorial("select_hero") ? int(i) : selected_);
        };
}

void CSlotHeroBundlePubPage::BuildOnHeroModel()
{
    const auto offers = GameData::player_hero ? GameData::player_hero->pub : Offers{};
    const bool is_new = offers != std::exchange(offers_, offers);
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        cells_[i]->BuildOnHeroModel(HeroData::getModel(offers[i]));
        cells_[i]->visible = cells_[i]->GetValid();
    }
    choose(is_new ? 0 : selected_);
}

void CSlotHeroBundlePubPage::choose(int index)
{
    selected_ = index;
    for (std::size_t i = 0; i < cells_.size(); ++i)
        int(i) == index&& cells_[i]->GetValid() ? cells_[i]->Selected() : cells_[i]->UnSelected();
    if (chosen) chosen();
}

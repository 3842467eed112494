#include "game/display/PagePub/CSlotHeroBundlePubPage.h"

#include "game/data/GameData.h"
#include "game/data/HeroData.h"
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
    for (std::size_t i = 0; i < cells_.size(); ++i) {
        cells_[i]->BuildOnHeroModel(GameData::player_hero ? HeroData::getModel(GameData::player_hero->pub[i])
                                                          : nullptr);
        cells_[i]->visible = cells_[i]->GetValid();
    }
    choose(0);
}

void CSlotHeroBundlePubPage::choose(int index)
{
    selected_ = index;
    for (std::size_t i = 0; i < cells_.size(); ++i)
        int(i) == index&& cells_[i]->GetValid() ? cells_[i]->Selected() : cells_[i]->UnSelected();
    if (chosen) chosen();
}

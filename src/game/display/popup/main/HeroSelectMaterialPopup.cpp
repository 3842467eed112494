/*
 * Lists the heroes that HeroRebirthPage names as candidates and reports the tapped one back to
 * that page, which holds the state of the rebirth. The list is fetched again on each activation.
 */
#include "game/display/popup/main/HeroSelectMaterialPopup.h"

#include "game/data/GameData.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/page/sub/HeroRebirthPage.h"

const Announce<HeroSelectMaterialPopup> announced{{.key = "hero_select_material", .width = 996}};

void HeroSelectMaterialPopup::onCreated()
{
    instSlotBundle.view = CSlotHero::View::Material;
    instSlotBundle.SetSprite(*this, TypeTooltip::HERO_SELECT_MATERIAL, [this](const std::shared_ptr<Hero>& hero) {
        // A hero that can't be consumed is ignored, and the popup stays open.
        if (!HeroRebirthPage::canBeConsumed(*hero)) return;
        Page::get<HeroRebirthPage>()->UpdateMaterialSelectHero(hero);
        close();
    });
}

void HeroSelectMaterialPopup::onActivated()
{
    const auto heroes = Page::get<HeroRebirthPage>()->candidates();
    const auto vip = GameData::getVip();
    // Shows candidates against the VIP level's hero limit, such as "12/50", or "12/0" without VIP
    // data.
    text_count.setText(std::to_string(heroes.size()) + "/" + std::to_string(vip ? vip->hero_max : 0));
    text_nobody.visible = heroes.empty();
    instSlotBundle.visible = !heroes.empty();
    instSlotBundle.CleanPage();
    instSlotBundle.Build(heroes);
}

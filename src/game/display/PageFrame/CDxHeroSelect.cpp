/*
 * Lists the heroes that don't stand as towers and passes the chosen one to the page. `Create()`
 * connects the handlers and has to come first. `Show()` opens the list, `Build()` can refresh it
 * without turning back to the first page, and `Hide()` also drops the selection.
 */
#include "game/display/PageFrame/CDxHeroSelect.h"

#include "game/data/GameData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/page/sub/PubPage.h"
#include "game/display/page/top/FramePage.h"

const Announce<CDxHeroSelect> announced;

void CDxHeroSelect::Create(FramePage& page)
{
    // The handler keeps a reference, so the page must live as long as this list can call it.
    instSlotBundle.SetSprite(page, TypeTooltip::HERO_SELECT_MAPEDIT,
                             [&page](const std::shared_ptr<Hero>& hero) { page.PlaceTower(hero); });
    onTap(part("instNobody.btn_pub"), "btn_click1", &PubPage::load);
}

void CDxHeroSelect::Build(const std::set<int>& standing)
{
    HeroData::HeroList free;
    // Keeps the order of the hero list.
    for (const auto& hero : HeroData::getHeroListWithNormal())
        if (!standing.contains(hero->hero_id)) free.push_back(hero);
    instSlotBundle.Build(free);
    instNobody.visible = free.empty();
    // The prompt and the heroes give way to `instNobody` when nobody is free.
    instSlotBundle.visible = part<DisplayObject>("text_select").visible = !free.empty();

    const auto vip = GameData::getVip();
    // Counts only the free heroes; without VIP data, the maximum reads 0.
    text_hero_count.setText(std::to_string(free.size()) + "/" + std::to_string(vip ? vip->hero_max : 0));
}

void CDxHeroSelect::Show(const std::set<int>& standing)
{
    instSlotBundle.CleanPage();
    Build(standing);
    visible = true;
}

void CDxHeroSelect::Hide()
{
    visible = false;
    instSlotBundle.UnSelected();
}

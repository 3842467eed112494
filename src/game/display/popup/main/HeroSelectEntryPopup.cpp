/*
 * Lists the player's heroes that aren't in the PvP squad and puts the tapped one in the place
 * given to onActivated(). The tap callback is set once and reads place_ when the tap happens, so
 * it serves every place.
 */
#include "game/display/popup/main/HeroSelectEntryPopup.h"

#include "game/data/GameData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Pvp.h"
#include "game/logic/PvpLogic.h"

const Announce<HeroSelectEntryPopup> announced{{.key = "hero_select_entry", .width = 996}};

void HeroSelectEntryPopup::onCreated()
{
    instSlotBundle.SetSprite(*this, TypeTooltip::HERO_SELECT_ENTRY, [this](const std::shared_ptr<Hero>& hero) {
        PvpLogic::addSquad(place_, hero->hero_id);
        close();
    });
}

void HeroSelectEntryPopup::onActivated(int place)
{
    place_ = place;
    auto heroes = HeroData::getHeroListWithSort();
    // Filters a local copy of the list.
    std::erase_if(heroes, [](const auto& hero) { return GameData::player_pvp.chkEquip(hero->hero_id); });
    part<DisplayObject>("text_nobody").visible = heroes.empty();
    instSlotBundle.CleanPage();
    instSlotBundle.Build(heroes);
}

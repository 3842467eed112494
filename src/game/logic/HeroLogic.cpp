#include "game/logic/HeroLogic.h"

#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/display/GameView.h"
#include "game/display/page/top/FramePage.h"
#include "game/display/popup/main/AdvanceTowerPopup.h"
#include "game/logic/Action.h"

void HeroLogic::requestHeroData()
{
    Action("hero/HeroData").send([](const Answer& answer) { GameData::update(answer); });
}

void HeroLogic::equip(int hero_id, int equip_id)
{
    Action("hero/doEquip").with("hero_id", hero_id).with("equip_id", equip_id).send([](const Answer& answer) {
        GameData::update(answer);
    });
}

void HeroLogic::unequip(int hero_id, int order)
{
    Action("hero/doUnequip").with("hero_id", hero_id).with("order", order).send([](const Answer& answer) {
        GameData::update(answer);
    });
}

void HeroLogic::upgrade(int hero_id, int line)
{
    Action("hero/doUpgrade")
        .with("hero_id", hero_id)
        .with("sub_type", line)
        .quest("TowerUpgradeCount")
        .send([hero_id, line](const Answer& answer) {
            GameData::update(answer);
            if (const auto town = Page::find<FramePage>("frame")) town->instTowerLayer.Build();
            if (!GameView::chkPopupDup("advance_tower")) return; // the player has closed it meanwhile
            GameView::unloadPopupByKey("advance_tower");
            AdvanceTowerPopup::load(HeroData::getHero(hero_id), line);
        });
}

void HeroLogic::doReqPubEventOnly()
{
    Action("hero/pub/PubEventOnly").quietly().send(HeroData::updatePubEventList);
}

void HeroLogic::doReqPubEvent()
{
    Action("hero/pub/PubEventInfo").send([](const Answer& answer) {
        HeroData::updatePubEventList(answer);
        GameView::loadPage("pub");
        FriendData::updatePlayerMirrin(answer);
    });
}

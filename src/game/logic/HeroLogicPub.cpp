// The temple: heroes are summoned there, and hired.

#include "game/Config.h"
#include "game/Door.h"
#include "game/control/GameVarControl.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/Effect/RareCardAppearEffect.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/PubPage.h"
#include "game/logic/Action.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"

namespace {

enum Summon { Friend = 2, Rare = 3 };

/// A rare hero among the new offers comes forward first.
void recruited(const Answer& answer)
{
    GameData::update(answer);
    const auto page = Page::get<PubPage>();
    page->expect(answer.integer("rare_get"));
    if (const auto rare = GameData::player_hero ? GameData::player_hero->rareHero() : nullptr)
        RareCardAppearEffect::load(rare, page->whileAlive([page = page.get()] { page->startAniSub(); }));
    else
        page->startAniLoadingGet();
}

void recruit(Summon kind, const PaidItems& tickets)
{
    Action("hero/pub/doRareSummon").with("type", kind).with("cash", tickets).quest("HeroPubCount").send(recruited);
}

void tellHired(const std::shared_ptr<Hero>& hero, bool is_of_event)
{
    const auto model = hero->model();
    if (hero->enhance > hero->org_enhance)
        door().strengthen(hero, is_of_event);
    else if (hero->enhance == 0 && is_of_event)
        door().welcome(hero, L::g("UI_PUB_HIRE_TOAST_TEXT_MSG_GET_EVENT"));
    else if (hero->enhance == 0 && model)
        door().welcome(hero, std::to_string(model->grade) + L::g("UI_PUB_HIRE_TOAST_TEXT_MSG_GRADE") + " " +
                                 L::g("UI_PUB_HIRE_TOAST_TEXT_MSG_COMPLETE_HIRE", model->name));
}

} // namespace

void HeroLogic::recruitFriend()
{
    recruit(Friend, {});
}

void HeroLogic::recruitRare(const PaidItems& ticket)
{
    recruit(Rare, ticket);
}

void HeroLogic::recruitRecruit3Check()
{
    ItemLogic::useOrBuy(Config::RECRUIT3_ITEM_KEY, 1, recruitRare);
}

void HeroLogic::hire(int offer)
{
    Action("hero/pub/doHire").with("pub_idx", offer).quest("HeroHireCount").send([](const Answer& answer) {
        GameData::update(answer);
        GameVarControl::save("Hero", true);
        if (const auto hero = HeroData::getHero(answer.child("hero").integer("hero_id")))
            tellHired(hero, answer.integer("chkEvent") > 0);
    });
}

void HeroLogic::doReqPubEventOnly()
{
    Question("hero/pub/PubEventOnly").quietly().send([](const Answer& answer) {
        GameData::update(answer, {.replaces = {"pub_event_list"}});
    });
}

void HeroLogic::doReqPubEvent()
{
    Question("hero/pub/PubEventInfo").send([](const Answer& answer) {
        GameData::update(answer, {.replaces = {"pub_event_list"}});
        GameView::loadPage("pub");
    });
}

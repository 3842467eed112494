// The part of `HeroLogic` about the temple, where heroes are summoned and hired.

#include "game/Config.h"
#include "game/Ui.h"
#include "game/control/GameVarControl.h"
#include "game/data/CReward.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"

UpdaterOf<int> HeroLogic::has_summoned;

namespace {

// The values go to the server as the request's "type", so they can't be renumbered here alone.
enum Summon { Friend = 2, Rare = 3 };

/// Returns the heroes whom the temple offers, for `Action::onlyIfSame()`.
auto offers()
{
    return GameData::player_hero.pub;
}

void recruit(Summon kind, const PaidItems& tickets)
{
    // The kind is saved before the update, so that listeners can already read it. A rare summon
    // with "rare_get" 15 saves true and then reports 15; a lost answer takes the same path with 0.
    const auto recruited = [kind](int effect) {
        GameVarControl::save("rare_summons", kind == Rare); // the server doesn't store the kind of summon
        HeroLogic::has_summoned.update(effect);
    };
    Action("hero/pub/doRareSummon")
        .with("type", kind)
        .with("cash", tickets)
        .quest("HeroPubCount")
        .onlyIfSame(offers)
        .whenDoneUnheard([recruited](const Belongings&) { recruited(0); })
        .send([recruited](const Answer& answer) { recruited(answer.integer("rare_get")); });
}

/// Shows the medals that the player has received instead of a hero. The player owns this hero already, and the hero
/// can't become stronger.
void tellMedals(int count)
{
    if (count <= 0) return;
    CRewardQuest medals;
    medals.MakeDataWithCode("m0*" + std::to_string(count));
    ui().tell(L::g("UI_PUB_HIRE_TOAST_TEXT_MSG_BRINGS_MEDALS"), medals);
}

// The order of the cases matters. With enhance 3 and org_enhance 2, the hero has grown stronger;
// with 3 and 3, only medals are left to report; with 0 and 0, the hero is new, and the event
// message takes precedence over the one with grade and name.
void tellHired(const std::shared_ptr<Hero>& hero, bool is_of_event, int medals)
{
    if (hero->enhance > hero->org_enhance) return ui().strengthen(hero, is_of_event);
    if (hero->enhance > 0) return tellMedals(medals);
    if (is_of_event) return ui().toast(L::g("UI_PUB_HIRE_TOAST_TEXT_MSG_GET_EVENT"));
    if (const auto model = hero->model())
        ui().toast(std::to_string(model->grade) + L::g("UI_PUB_HIRE_TOAST_TEXT_MSG_GRADE") + " " +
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
    // Taken before the request, so that the callback can tell the gain: 120 medals now and 150
    // afterwards make 30.
    const int medals = GameData::player->medal;
    const auto hired = [medals](const Answer& answer) {
        GameVarControl::save("Hero", true);
        if (const auto hero = HeroData::getHero(answer.child("hero").integer("hero_id")))
            tellHired(hero, answer.integer("chkEvent") > 0, GameData::player->medal - medals);
    };
    // The request names the hero only by place, and after a reload of the offers the same place
    // can hold another hero, hence the check with offers().
    Action("hero/pub/doHire").with("pub_idx", offer).quest("HeroHireCount").onlyIfSame(offers).send(hired);
}

void HeroLogic::doReqPubEventOnly()
{
    // Fills the same "pub_event_list" as doReqPubEvent(), but has no callback to tell when the
    // list has arrived.
    Question("hero/pub/PubEventOnly").inBackground().storing({.replaces = {"pub_event_list"}}).send();
}

void HeroLogic::doReqPubEvent(Then<> loaded)
{
    Question("hero/pub/PubEventInfo").storing({.replaces = {"pub_event_list"}}).send(std::move(loaded));
}

/*
 * Feeds the defence event's rewards and the player's rank to the inherited ranking display. The
 * event is looked up anew for each update and each claim, so none is stored here.
 */
#include "game/display/popup/main/EventRewardPopup.h"

#include "game/data/AttackData.h"
#include "game/data/bean/EventDefense.h"
#include "game/logic/EventLogic.h"

const Announce<EventRewardPopup> announced{{.key = "event_reward"}};

void EventRewardPopup::onChanged()
{
    const auto event = AttackData::chkEventDefense(1);
    const auto standing = event ? AttackData::getEventPlayer(event->id) : nullptr;
    // Without an event, the list is asked for with id 0 and the rank is 0. The last argument is
    // true if the player has a standing, the countdown has run out and `status` is still 0.
    show(AttackData::getRewardList(event ? event->id : 0), standing ? standing->rank : 0,
         standing && event->event_remain.count <= 0 && standing->status == 0);
}

void EventRewardPopup::claim()
{
    if (const auto event = AttackData::chkEventDefense(1)) EventLogic::getEventReward(event->id);
}

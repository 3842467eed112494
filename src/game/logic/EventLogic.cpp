/*
 * Loads the defence events and their ranking, and claims event rewards. Both ways of loading the
 * events share one set of storing options, so they treat the event list alike and differ only in
 * running in the background or not.
 */
#include "game/logic/EventLogic.h"

#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/RankingData.h"
#include "game/logic/Action.h"

namespace {

const UpdateOptions lists_events{.replaces = {"event_defense_list"}, .checks_quests = false};

} // namespace

void EventLogic::getEventinfo()
{
    Question("event/EventInfo").storing(lists_events).send();
}

void EventLogic::refreshEvents()
{
    Question("event/EventInfo").inBackground().storing(lists_events).send();
}

void EventLogic::requestEventRanking()
{
    constexpr int defence = 1;
    Question("event/EventRankList").with("type", defence).send([](const Answer& answer) {
        RankingData::load(RankingData::Event, answer);
    });
}

void EventLogic::getEventReward(int event_id)
{
    const auto loaded = [](const Answer& answer) {
        ui().give(answer.gains.all(), RewardFor::Event);
        SoundControl::play("get_some");
    };
    // After a refusal the shown events may be outdated, so they are loaded again.
    Action("event/doGetReward").with("event_id", event_id).whenRefused(&EventLogic::refreshEvents).send(loaded);
}

// Defence events: for some days, players fight battles in a special section of the map.

#include "game/data/AttackData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/Refresh.h"
#include "game/data/RewardTiers.h"

std::vector<std::shared_ptr<EventDefense>> AttackData::event_defense_list;

namespace {

Records<&EventPlayer::event_id> standings;
RewardTiers<RaidRewardModel> rewards;
const PlayerScoped of_player(AttackData::event_defense_list, standings);
const ServerScoped of_server(rewards);

} // namespace

EventDefense::EventDefense()
{
    refreshAtEnd(event_remain, Refresh::Events);
}

void AttackData::updateEventDedenseList(const Element& answer)
{
    const auto here = eventIn(mSelectSectionId);
    // Stop the countdowns of the old events. Otherwise, they would run as long as a screen holds the old events.
    for (const auto& dropped : event_defense_list) dropped->event_remain.tickOff();
    event_defense_list = makeList<EventDefense>(answer.child("event_defense_list").children("event_defense"));
    // Keep the event of the selected section as an ended event. The town and the attack page then leave the section.
    if (here && !eventIn(here->section_id)) event_defense_list.push_back(here);
}

std::shared_ptr<EventDefense> AttackData::chkEventDefense(int type)
{
    for (const auto& event : event_defense_list)
        if (event->type == type) return event;
    return nullptr;
}

bool AttackData::chkEventDefenseAble(int type)
{
    const auto event = chkEventDefense(type);
    return event && event->event_remain.count > 0;
}

std::shared_ptr<EventDefense> AttackData::eventIn(int section_id)
{
    for (const auto& event : event_defense_list)
        if (event->type == 1 && event->section_id == section_id) return event;
    return nullptr;
}

void AttackData::updateEventPlayerList(const Element& answer)
{
    for (const Element& standing : answer.child("event_player_list").children("event_player")) updateOne(standing);
}

std::shared_ptr<EventPlayer> AttackData::updateOne(const Element& element)
{
    return standings.patch(element);
}

std::shared_ptr<EventPlayer> AttackData::getEventPlayer(int event_id)
{
    return standings.find(event_id);
}

void AttackData::initModel(const Element& answer)
{
    rewards.init(answer.child("event_reward_model_list").children("event_reward_model"), &RaidRewardModel::event_id,
                 &RaidRewardModel::rank_start);
}

std::vector<std::shared_ptr<const RaidRewardModel>> AttackData::getRewardList(int event_id)
{
    return rewards.of(event_id);
}

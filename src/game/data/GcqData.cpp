#include "game/data/GcqData.h"

#include "game/data/Days.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Refresh.h"
#include "game/data/RewardTiers.h"

namespace {

RewardTiers<GcqRewardModel> rewards;
const ServerScoped of_server(rewards);

} // namespace

void GcqData::initModel(const Element& answer)
{
    rewards.init(answer.child("gcq_reward_model_list").children("gcq_reward_model"), &GcqRewardModel::gcq_id,
                 &GcqRewardModel::idx);
}

std::vector<std::shared_ptr<const GcqRewardModel>> GcqData::getRewardList(int gcq_id)
{
    return rewards.of(gcq_id);
}

void ConquestSchedule::readTimes(const Element& next_time)
{
    next_remain = next_time.integer("next_remain");
    next_start = next_time.real("next_start");
    next_end = next_time.real("next_end");
    day_name = next_time.text("day_name");
    day_start = next_time.text("day_start");
    day_end = next_time.text("day_end");
    ing_remain = next_time.integer("ing_remain");
    next_remain_updater.setCount(next_remain);
    ing_remain_updater.setCount(ing_remain);
}

int ConquestSchedule::getStateView() const
{
    constexpr int soon = 7200;
    if (next_remain == -10) return 10;
    if (next_remain == -1) return 5;
    return next_remain >= 1 && next_remain <= soon ? 2 : -1;
}

GcqMainModel::GcqMainModel()
{
    for (RemainTimer* timer : {&next_remain_updater, &ing_remain_updater}) refreshAtEnd(*timer, Refresh::GuildConquest);
}

void GcqMainModel::setData(const Element& gcq_main)
{
    Bean::setData(gcq_main);
    const Element next_time = gcq_main.child("next_time");
    if (!next_time) return;
    readTimes(next_time);
    occur_days = next_time.text("days");
    day_map = placesOfDays(occur_days);
    last_day = next_time.integer("last_day");
    month = next_time.integer("month");
}

Gcq3MainModel::Gcq3MainModel()
{
    for (RemainTimer* timer : {&next_remain_updater, &ing_remain_updater}) refreshAtEnd(*timer, Refresh::Conquest);
}

void Gcq3MainModel::setData(const Element& gcq3_main)
{
    Bean::setData(gcq3_main);
    if (const Element next_time = gcq3_main.child("next_time")) readTimes(next_time);
}

void ConquestEntry::readWar(const Element& cq)
{
    cq_id = xml::integer(cq.attribute("id"));
    map_id = cq.integer("map_id");
    cq_state = cq.text("state");
    open_remain = cq.integer("open_remain");
    if (open_remain > 0) enter_timer.setCount(open_remain);
}

/// Lets the client look for the war while the player waits in the queue. The lobby's own requests come earlier, so this
/// countdown only ends after the player has left the lobby.
void ConquestEntry::followQueue(bool is_queued)
{
    constexpr int pause = 12;
    follow_timer.setCount(is_queued ? pause : 0);
    if (is_queued) cq_id = called_id = 0; // the last war is over, and the next one may have the same id
}

EntryState ConquestEntry::stateOf(const char* idle, const char* queued, const char* matched) const
{
    if (state == idle) return EntryState::NotQueued;
    if (state == queued) return EntryState::Queued;
    if (state == matched) return open_remain > 0 ? EntryState::Matched : EntryState::Running;
    return EntryState::None;
}

GuildWarMain::GuildWarMain()
{
    refreshAtEnd(gcq_remain_updater, Refresh::GuildConquest);
    for (RemainTimer* timer : {&enter_timer, &follow_timer}) refreshAtEnd(*timer, Refresh::GuildConquestWar);
}

void GuildWarMain::updateGcqMainModelList(const Element& answer)
{
    gcq_main_list = makeList<GcqMainModel>(answer.child("gcq_main_list").children("gcq_main"));
    for (const auto& conquest : gcq_main_list) gcq_remain_updater.setCount(conquest->gcq_remain);
}

void GuildWarMain::setData(const Element& answer)
{
    const Element pre = answer.child("pre");
    if (!pre) return;
    state = pre.text("state");
    slot_list = makeList<WarSlot>(pre.child("slot_list").children("slot"));
    followQueue(getState() == EntryState::Queued);
}

void GuildWarMain::updateCQInfo(const Element& answer)
{
    const Element cq = answer.child("cq"), factions = cq.child("faction_list");
    readWar(cq);
    if (!factions) return;
    faction_map.clear();
    const auto all = factions.children("faction");
    for (const Element& faction : all)
        faction_map[faction.text("mark")] = {faction.text("name"), faction.integer("grade"), faction.integer("id")};
    faction_count = int(all.size());
}

int GuildWarMain::getSlotSize() const
{
    return matched() ? faction_count : int(slot_list.size());
}

std::vector<std::shared_ptr<WarSlot>> GuildWarMain::getSlot() const
{
    if (!matched()) return slot_list;
    std::vector<std::shared_ptr<WarSlot>> slots;
    for (const auto& [mark, faction] : faction_map) {
        slots.push_back(std::make_shared<WarSlot>());
        slots.back()->name = faction.name;
        slots.back()->grade = faction.grade;
    }
    return slots;
}

Gcq3Main::Gcq3Main()
{
    refreshAtEnd(gcq3_remain_updater, Refresh::Conquest);
    for (RemainTimer* timer : {&enter_timer, &follow_timer}) refreshAtEnd(*timer, Refresh::ConquestWar);
}

void Gcq3Main::updateGcq3MainModelList(const Element& answer)
{
    gcq3_main_list = makeList<Gcq3MainModel>(answer.child("gcq3_main_list").children("gcq3_main"));
    for (const auto& conquest : gcq3_main_list) gcq3_remain_updater.setCount(conquest->gcq3_remain);
}

void Gcq3Main::setData(const Element& answer)
{
    const Element pre = answer.child("pre");
    if (!pre) return;
    state = pre.text("state");
    queue_size = pre.integer("queue_size");
    slot_list = makeList<Gcq3Player>(pre.child("player_list").children("player"));
    followQueue(getState() == EntryState::Queued);
}

void Gcq3Main::updateCQInfo(const Element& answer)
{
    readWar(answer.child("cq"));
}

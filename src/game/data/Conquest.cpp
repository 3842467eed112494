/*
 * Turns the server's answers into the state of a conquest, using the same code for guilds and for
 * single players. A `ConquestTraits` constant supplies the words and element names in which the
 * two differ. `setData()` stores the lobby and the state text, and `updateCQInfo()` stores the
 * matched war. The getters combine both: the state text decides whether slots come from the
 * waiting list or from the war's factions. Countdowns that end lead to a refresh of the schedule
 * or of the war.
 */
#include "game/data/Conquest.h"

#include "game/data/Records.h"

namespace {

// `Conquest` keeps a reference to this object instead of a copy, so the object has to live as long
// as the conquest does. The state words are compared exactly, including upper and lower case.
constexpr ConquestTraits of_guilds{.kind = Conquest::OfGuilds,
                                   .lobby = "guildwar",
                                   .title = "UI_PAGE_BATTLE_IMAGE_BTN_GUILD",
                                   .detail = "pre/Detail",
                                   .join = "pre/doJoin",
                                   .info = "cq/GcqInfo",
                                   .schedule_list = "gcq_main_list",
                                   .schedule = "gcq_main",
                                   .remain = "gcq_remain",
                                   .idle = "Idle",
                                   .queued = "Queue",
                                   .matched = "CQ",
                                   .refresh_schedule = Refresh::GuildConquest,
                                   .refresh_war = Refresh::GuildConquestWar};

constexpr ConquestTraits of_players{.kind = Conquest::OfPlayers,
                                    .lobby = "gcq3_join",
                                    .title = "UI_PAGE_BATTLE_IMAGE_BTN_GCQ3",
                                    .detail = "pre3/Detail",
                                    .join = "pre3/doJoin",
                                    .info = "gcq3/Gcq3Info",
                                    .schedule_list = "gcq3_main_list",
                                    .schedule = "gcq3_main",
                                    .remain = "gcq3_remain",
                                    .idle = "none",
                                    .queued = "in_queue",
                                    .matched = "in_cq",
                                    .refresh_schedule = Refresh::PlayerConquest,
                                    .refresh_war = Refresh::PlayerConquestWar};

} // namespace

GuildWarMain::GuildWarMain() : Conquest(of_guilds) {}
Gcq3Main::Gcq3Main() : Conquest(of_players) {}

Conquest::Conquest(const ConquestTraits& about) : traits(about)
{
    refreshAtEnd(gcq_remain_updater, traits.refresh_schedule);
    // Both countdowns lead to the same refresh: one when the war is due to open, the other when
    // the next regular request is due.
    for (RemainTimer* timer : {&enter_timer, &follow_timer}) refreshAtEnd(*timer, traits.refresh_war);
}

void Conquest::updateGcqMainModelList(const Element& answer)
{
    gcq_main_list.clear();
    for (const Element& row : answer.child(traits.schedule_list).children(traits.schedule)) {
        const auto schedule = gcq_main_list.emplace_back(makeRecord<GcqMainModel>(row));
        for (RemainTimer* timer : {&schedule->next_remain_updater, &schedule->ing_remain})
            refreshAtEnd(*timer, traits.refresh_schedule);
        gcq_remain_updater.setCount(row.integer(traits.remain));
    }
}

void Conquest::setData(const Element& answer)
{
    const Element pre = answer.child("pre");
    // An answer without this element leaves the lobby and the state as they were.
    if (!pre) return;
    state = pre.text("state");
    slot_list = makeList<WarSlot>(pre.child("slot_list").children("slot"));
    player_list = makeList<Gcq3Player>(pre.child("player_list").children("player"));
    queue_size = pre.integer("queue_size");
    follow_timer.setCount(isMatched() ? 0 : pause);
    if (getState() == EntryState::Queued) cq_id = called_id = 0; // the last war is over, and the next may have its id
}

void Conquest::updateCQInfo(const Element& answer)
{
    const Element cq = answer.child("cq"), factions = cq.child("faction_list");
    cq_id = xml::integer(cq.attribute("id"));
    map_id = cq.integer("map_id");
    cq_state = cq.text("state");
    open_remain = cq.integer("open_remain");
    if (open_remain > 0) enter_timer.setCount(open_remain);
    // Without a faction list, the factions of an earlier answer stay, although the id, map, state
    // and remaining time above have already been replaced.
    if (!factions) return;
    faction_map.clear();
    const auto all = factions.children("faction");
    for (const Element& faction : all)
        faction_map[faction.text("mark")] = {faction.text("name"), faction.integer("grade"), faction.integer("id")};
    faction_count = int(all.size());
}

EntryState Conquest::getState() const
{
    if (state == traits.idle) return EntryState::NotQueued;
    if (state == traits.queued) return EntryState::Queued;
    // The server has one word for both phases, so the remaining time tells them apart: 30 seconds
    // give `Matched`, 0 gives `Running`.
    if (state == traits.matched) return open_remain > 0 ? EntryState::Matched : EntryState::Running;
    return EntryState::None;
}

int Conquest::getSlotSize() const
{
    return isMatched() ? faction_count : int(slot_list.size());
}

std::vector<std::shared_ptr<WarSlot>> Conquest::getSlot() const
{
    if (!isMatched()) return slot_list;
    std::vector<std::shared_ptr<WarSlot>> slots;
    // The map sorts the marks as text, so "10" comes before "2". The slots are created anew for
    // each call, with just the name and grade filled in.
    for (const auto& [mark, faction] : faction_map) {
        slots.push_back(std::make_shared<WarSlot>());
        slots.back()->name = faction.name;
        slots.back()->grade = faction.grade;
    }
    return slots;
}

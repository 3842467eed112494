/*
 * Keeps the state of the boss raid up to date and derives from it what screens show. Each answer
 * passes through `setData`, which hands the event, the schedule and the battle log to the private
 * readers and then decides whether the player's own raid record must be reloaded. The two
 * countdowns request the raid again, which leads back to `setData`.
 */
#include "game/data/bean/Raid.h"

#include <algorithm>

#include "game/Config.h"
#include "game/data/Days.h"
#include "game/data/Refresh.h"
#include "lib/Number.h"

namespace {

constexpr int retry_seconds = 5, ranks_kept = 5;

Raid::Ranking rankingOf(const Element& list)
{
    Raid::Ranking ranking;
    // Entries with a rank outside 1 to 5 are dropped, so a `Ranking` may have gaps or be empty.
    for (const auto& [rank, player] : makeMap(list.children("battle_player"), &BattlePlayer::rank))
        if (rank >= 1 && rank <= ranks_kept) ranking[rank] = player;
    return ranking;
}

} // namespace

Raid::Raid()
{
    refreshAtEnd(update_remain, Refresh::Raid);
    refreshAtEnd(retry_update, Refresh::Raid);
}

void Raid::setData(const Element& raid)
{
    ++answers;
    id = raid.integer("id");
    raid_rank_view = raid.text("notice");
    result = raid.text("result");
    occur_days = raid.text("days");
    last_day = raid.integer("last_day");
    month = raid.integer("month");
    day_map = placesOfDays(occur_days);
    const int seq_before = std::exchange(seq, raid.integer("seq"));
    // Copied before `readEvent` overwrites it, so that the end of this method can detect a change
    // of phase.
    const std::string type_before = event_type;

    // An element that is absent from the answer leaves the earlier values in place.
    if (const Element event = raid.child("event")) readEvent(event);
    if (const Element next = raid.child("next")) readNext(next);
    const Element log = raid.child("log_list");
    if (log) readLog(log);
    const std::pair<const char*, Ranking*> rankings[] = {
        {"raid_rank_list", &rank_all}, {"raid_one_rank_list", &rank_one}, {"raid_guild_rank_list", &rank_guild}};
    for (const auto& [name, ranking] : rankings)
        if (const Element list = raid.child(name)) *ranking = rankingOf(list);
    // `log_new_count` is left over from an earlier answer if this one has no log, hence the test
    // of `log`.
    const bool others_struck = event_type == "boss" && log && log_new_count > 0;
    if (seq != seq_before || event_type != type_before || others_struck) refresh(Refresh::RaidPlayer);
}

void Raid::clear()
{
    // Stops the countdowns, but keeps their callbacks: screens register them only once.
    update_remain.tickOff();
    retry_update.tickOff();
    // `answers` isn't reset and goes on counting.
    id = last_day = month = seq = boss_id = boss_level = log_new_count = 0;
    boss_power = event_hp = event_hp_max = 0;
    for (std::string* text :
         {&raid_rank_view, &result, &occur_days, &event_type, &event_notice, &event_rank_view, &next_type})
        text->clear();
    for (Ranking* ranking : {&rank_all, &rank_one, &rank_guild}) ranking->clear();
    day_map.clear();
    log_list.clear();
}

void Raid::readEvent(const Element& event)
{
    event_type = event.text("type");
    event_notice = event.text("notice");
    boss_id = event.integer("boss_id");
    boss_level = 99;
    boss_power = event.whole("boss_power");
    event_rank_view = event.text("title");
    event_hp = event.whole("hp");
    event_hp_max = event.whole("max_hp");
}

void Raid::readNext(const Element& next)
{
    next_type = next.text("type");
    const double next_remain = next.real("remain");
    update_remain.setCount(toInt32(next_remain));
    // The next phase is already due, so the raid is requested again after a short wait.
    if (!(next_remain > 0)) retry_update.setCount(retry_seconds);
}

void Raid::readLog(const Element& list)
{
    double latest = 0;
    // The newest known time must be found before the list is cleared. If the old log ends at 120
    // and the new one holds 120 and 130, only 130 counts as new.
    for (const RaidLog& log : log_list) latest = std::max(latest, log.time);
    log_list.clear();
    log_new_count = 0;
    for (const Element& element : list.children("log")) {
        log_list.emplace_back().setData(element);
        log_new_count += log_list.back().time > latest;
    }
}

Raid::Status Raid::chk_progress() const
{
    if (event_type.empty()) return Idle;
    if (event_type == "boss") return isBossAlive() ? Running : Succeeded;
    // The boss fight is over or hasn't begun. An approaching fight takes precedence over the
    // outcome of the last one, which is judged by the hit points left.
    if (next_type == "boss") {
        if (update_remain.count < Config::READY_TIME) return Preparing;
        if (event_type == "none") return Idle;
    }
    return isBossAlive() ? Failed : Succeeded;
}

int Raid::getCurHpPercent() const
{
    if (event_hp <= 0) return 0;
    // 5 of 1000 hit points would be cut to 0 percent, which would look like a dead boss.
    return event_hp_max > 0 ? std::max(1, toInt32(double(event_hp) / double(event_hp_max) * 100)) : 1;
}

PlayerRaid::PlayerRaid()
{
    refreshAtEnd(rp_update_remain, Refresh::RaidPlayer);
}

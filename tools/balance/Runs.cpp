/*
 * Runs simulated players in child processes and collects their results in the parent. `simulate`
 * keeps a queue of runs and forks one process for each; the child plays through `simulateRun` and
 * leaves its result in a temporary file opened before the fork. When a child ends, the parent
 * reads that file with `read` and stores the run at its index. After a player's whole round is
 * read, the caller's `areEnough` decides about another.
 */
#include "Runs.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <deque>
#include <map>
#include <stdexcept>
#include <thread>

#include "Stages.h"

namespace {

constexpr std::size_t first_runs = 4, most_runs = 16;

/// A simulation in progress, and the file to which its process writes the result.
struct Begun {
    std::size_t who, run;
    std::FILE* told = nullptr;
};

void simulateRun(const Runs& who, const Begun& begun)
{
    // Runs are numbered from 1 across rounds: the first round plays 1 to 4, the second 5 to 8.
    Traveller player(who.habits, int(begun.run) + 1);
    Run run;
    const auto goesOn = [&] { return player.session().player()["last_section"] <= who.last_section; };
    // If the goal is reached on day 20, the summaries for days 30 and 60 both describe day 20.
    for (std::size_t i = 0; i < std::size(told_days); ++i) {
        while (player.calendar().size() < told_days[i] && goesOn()) player.playDay();
        run.standings[i] = DaySummary(player);
    }
    const std::size_t battles = player.battles().size();
    // Raw bytes suit only types without pointers, so `DaySummary` and `Traveller::Battle` must
    // stay trivially copyable.
    std::fwrite(&run.standings, sizeof run.standings, 1, begun.told);
    std::fwrite(&battles, sizeof battles, 1, begun.told);
    std::fwrite(player.battles().data(), sizeof(Traveller::Battle), battles, begun.told);
    // Closing flushes the buffer, which `_exit` would not do.
    std::fclose(begun.told);
}

Run read(const Runs& who, std::FILE* told)
{
    Run run;
    std::size_t battles = 0;
    // Parent and child share one file position, which the child's writing has moved to the end.
    std::rewind(told);
    bool is_whole = std::fread(&run.standings, sizeof run.standings, 1, told) == 1 &&
                    std::fread(&battles, sizeof battles, 1, told) == 1;
    run.battles.resize(battles);
    is_whole = is_whole && std::fread(run.battles.data(), sizeof(Traveller::Battle), battles, told) == battles;
    std::fclose(told);
    // The child's exit status isn't examined; a short file is what reveals a failure.
    if (!is_whole) throw std::runtime_error("the process of a simulated player has failed");
    const auto last = victoryAt(who.last_section, run.battles);
    run.is_through = last != run.battles.cend();
    // Includes the victory itself, or all battles if the goal wasn't reached.
    run.on_the_way = {run.battles.cbegin(), run.is_through ? last + 1 : last};
    return run;
}

} // namespace

// Needs at least one day in the calendar.
DaySummary::DaySummary(const Traveller& player)
{
    const Session& session = player.session();
    const Traveller::Day& day = player.calendar().back();
    has = {double(player.calendar().size()),
           double(day.level),
           double(day.section),
           double(day.silver),
           double(day.gold),
           double(day.medals),
           double(session.has("Accelerate")),
           double(session.has("ApPotion")),
           double(session.has("TrainInstant") + session.has("SpecialTrain"))};
    std::snprintf(wish, sizeof wish, "%s", day.wish.c_str());
}

Battles::const_iterator victoryAt(int section, const Battles& battles)
{
    return std::ranges::find_if(battles, [&](const Traveller::Battle& battle) {
        return battle.section_id == section && battle.type == normal && battle.idx == normal_battles &&
               battle.stars > 0;
    });
}

/// Each run needs a process of its own, because the server has only one clock. Runs one process per core at a time.
void simulate(std::vector<Runs>& all, const std::function<bool(const Runs&)>& areEnough)
{
    const std::size_t cores = std::max(1u, std::thread::hardware_concurrency());
    std::deque<Begun> waiting;
    std::map<pid_t, Begun> living;
    /// For each player, the number of unfinished simulations in the current round.
    std::vector<std::size_t> unfinished(all.size());

    const auto beginRound = [&](std::size_t who) {
        std::vector<Run>& finished = all[who].finished;
        // Doubles the total: 4 runs, then 4 more, then 8 more.
        unfinished[who] = std::max(first_runs, finished.size());
        for (std::size_t i = 0; i < unfinished[who]; ++i) waiting.push_back({who, finished.size() + i});
        finished.resize(finished.size() + unfinished[who]);
    };
    for (std::size_t who = 0; who < all.size(); ++who) beginRound(who);
    while (!waiting.empty() || !living.empty()) {
        while (!waiting.empty() && living.size() < cores) {
            Begun next = waiting.front();
            waiting.pop_front();
            next.told = std::tmpfile();
            std::fflush(stdout);
            const pid_t process = next.told ? ::fork() : -1;
            if (process < 0) throw std::runtime_error("can't start a process for a simulated player");
            if (process == 0) {
                simulateRun(all[next.who], next);
                ::_exit(0);
            }
            living.emplace(process, next);
        }
        // Takes whichever child ends first, so the caller must have no other child processes.
        const Begun ended = living.extract(::wait(nullptr)).mapped();
        Runs& runs = all[ended.who];
        runs.finished[ended.run] = read(runs, ended.told);
        if (--unfinished[ended.who] == 0 && runs.finished.size() < most_runs && !areEnough(runs)) beginRound(ended.who);
    }
}

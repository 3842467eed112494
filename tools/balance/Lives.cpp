/*
 * Simulates the lives of players in parallel processes and gathers their results. live() works in
 * rounds: it queues lives, forks a process for each as soon as a core is free, and waits for any
 * of them to end. The child plays in liveOne() and writes its result to a temporary file, which
 * the parent opened before the fork and then loads with read(). When a player's round is complete,
 * the caller's test decides whether another one follows. liveOne() and read() must agree on the
 * order of the data.
 */
#include "Lives.h"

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

// The rounds bring a player to 4, 8 and 16 lives: each adds as many as there are already, but at
// least 4.
constexpr std::size_t first_lives = 4, most_lives = 16;

/// A simulation in progress, and the file to which its process writes the result.
struct Begun {
    // Indices into the list of players and into `lived` of that player.
    std::size_t who, life;
    std::FILE* told = nullptr;
};

void liveOne(const Lives& who, const Begun& begun)
{
    // The index of the life serves as its luck, counted from 1, so the lives of one player differ.
    Traveller player(who.habits, int(begun.life) + 1);
    Life life;
    const auto goesOn = [&] { return player.session().player()["last_section"] <= who.last_place; };
    for (std::size_t i = 0; i < std::size(told_days); ++i) {
        while (player.calendar().size() < told_days[i] && goesOn()) player.playDay();
        life.standings[i] = DaySummary(player);
    }
    const std::size_t battles = player.battles().size();
    std::fwrite(&life.standings, sizeof life.standings, 1, begun.told);
    std::fwrite(&battles, sizeof battles, 1, begun.told);
    std::fwrite(player.battles().data(), sizeof(Traveller::Battle), battles, begun.told);
    // Needed before _exit(), which doesn't write out the buffers of open files.
    std::fclose(begun.told);
}

Life read(const Lives& who, std::FILE* told)
{
    Life life;
    std::size_t battles = 0;
    // Parent and child share one position in the file, which is at the end after the child has
    // written.
    std::rewind(told);
    bool is_whole = std::fread(&life.standings, sizeof life.standings, 1, told) == 1 &&
                    std::fread(&battles, sizeof battles, 1, told) == 1;
    life.battles.resize(battles);
    is_whole = is_whole && std::fread(life.battles.data(), sizeof(Traveller::Battle), battles, told) == battles;
    std::fclose(told);
    if (!is_whole) throw std::runtime_error("the process of a simulated player has failed");
    const auto last = victoryAt(who.last_place, life.battles);
    life.is_through = last != life.battles.cend();
    // Includes the victory at the last place. Without one, `last` is already the end and must not
    // be moved on.
    life.on_the_way = {life.battles.cbegin(), life.is_through ? last + 1 : last};
    return life;
}

} // namespace

// Needs at least one played day, and cuts the wish to 63 characters to fit its array.
DaySummary::DaySummary(const Traveller& player)
{
    const Session& session = player.session();
    const Traveller::Day& day = player.calendar().back();
    has = {double(player.calendar().size()),
           double(day.level),
           double(day.place),
           double(day.silver),
           double(day.gold),
           double(day.medals),
           double(session.has("Accelerate")),
           double(session.has("ApPotion")),
           double(session.has("TrainInstant") + session.has("SpecialTrain"))};
    std::snprintf(wish, sizeof wish, "%s", day.wish.c_str());
}

Battles::const_iterator victoryAt(int place, const Battles& battles)
{
    return std::ranges::find_if(battles, [&](const Traveller::Battle& battle) {
        return battle.section_id == place && battle.type == normal && battle.idx == easy_battles && battle.stars > 0;
    });
}

/// Each life needs a process of its own, because the server has only one clock. Runs one process per core at a time.
void live(std::vector<Lives>& all, const std::function<bool(const Lives&)>& tellEnough)
{
    // The number of cores is 0 if it isn't known; with that no process would ever start.
    const std::size_t cores = std::max(1u, std::thread::hardware_concurrency());
    std::deque<Begun> waiting;
    std::map<pid_t, Begun> living;
    /// For each player, the number of unfinished simulations in the current round.
    std::vector<std::size_t> unlived(all.size());

    const auto beginRound = [&](std::size_t who) {
        std::vector<Life>& lived = all[who].lived;
        unlived[who] = std::max(first_lives, lived.size());
        // Numbers the new lives after the existing ones, so this must come before `lived` grows.
        for (std::size_t i = 0; i < unlived[who]; ++i) waiting.push_back({who, lived.size() + i});
        lived.resize(lived.size() + unlived[who]);
    };
    for (std::size_t who = 0; who < all.size(); ++who) beginRound(who);
    while (!waiting.empty() || !living.empty()) {
        while (!waiting.empty() && living.size() < cores) {
            Begun next = waiting.front();
            waiting.pop_front();
            next.told = std::tmpfile();
            std::fflush(stdout);
            // A missing temporary file is treated like a failed fork.
            const pid_t process = next.told ? ::fork() : -1;
            if (process < 0) throw std::runtime_error("can't start a process for a simulated player");
            if (process == 0) {
                liveOne(all[next.who], next);
                ::_exit(0);
            }
            living.emplace(process, next);
        }
        // Blocks until any child ends, and frees its place for the next one.
        const Begun ended = living.extract(::wait(nullptr)).mapped();
        Lives& lives = all[ended.who];
        lives.lived[ended.life] = read(lives, ended.told);
        // The test is asked only when the whole round has been read, and no longer once there are
        // 16 lives.
        if (--unlived[ended.who] == 0 && lives.lived.size() < most_lives && !tellEnough(lives)) beginRound(ended.who);
    }
}

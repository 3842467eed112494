/*
 * Turns a points function and the player's own total into a sorted list. The constructor does all
 * the scoring, so `rank()` and `write()` only read finished rows. The world is kept by reference
 * and must outlive the ranking.
 */
#include "Ranking.h"

#include <algorithm>

#include "Tables.h"

namespace {

std::int64_t starsOf(int hero_id)
{
    // Two heroes of grade 6 and three of grade 5 give 2,003,000,000 points; larger sums need 64
    // bits.
    constexpr std::int64_t six = 1'000'000'000, five = 1'000'000;

    const int grade = Tables::find("HeroModelList", "id", hero_id)["grade"];
    return grade == 6 ? six : grade == 5 ? five : 0;
}

} // namespace

Ranking::Ranking(const World& world, std::int64_t own, const std::function<std::int64_t(const Rival&)>& points)
    : world_(world)
{
    for (const Rival& rival : Rivals::all()) rows_.push_back({&rival, points(rival)});
    // The player is added last, below simulated players with the same points.
    rows_.push_back({nullptr, own});
    std::erase_if(rows_, [](const Row& row) { return row.points <= 0; });
    // The sort must be stable: it keeps the player, added last, below rivals with equal points.
    std::ranges::stable_sort(rows_, std::greater(), &Row::points);
}

int Ranking::rank() const
{
    // The null rival marks the player's row, which is missing if `own` was 0 or less.
    const auto own = std::ranges::find(rows_, nullptr, &Row::rival);
    return own == rows_.end() ? 0 : 1 + int(own - rows_.begin());
}

std::int64_t Ranking::starsOf(const World& world)
{
    std::int64_t count = 0;
    // The `::` selects the function for one hero instead of this member.
    for (const Record& hero : world.all("hero")) count += ::starsOf(int(hero["hero_id"]));
    return count;
}

Ranking Ranking::ofHeroes(const World& world)
{
    return {world, starsOf(world), [](const Rival& rival) {
                std::int64_t count = 0;
                for (const Fighter& fighter : rival.squad.fighters) count += ::starsOf(fighter.hero_id);
                return count;
            }};
}

void Ranking::write(Reply::Element list, std::size_t most, const char* field) const
{
    const Record player = world_.the("player");
    for (std::size_t place = 0; place < std::min(most, rows_.size()); ++place) {
        Reply::Element row = list.add("battle_player");
        row.set("rank", int(place) + 1);
        row.set(field, std::to_string(rows_[place].points));
        if (rows_[place].rival)
            rows_[place].rival->write(world_, row);
        else
            for (const char* field : {"id", "name", "guild_name", "level"}) row.set(field, player[field].text());
    }
}

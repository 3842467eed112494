#pragma once

#include <string>

/// What counts in a battle of squads besides power. It is always worth the same: whoever has it strikes half as hard
/// again.
namespace Odds {

constexpr double more = 1.5;

/// A hero comes in form, tired, or as ever: 1, -1 or 0.
constexpr double timesOf(int form)
{
    return form > 0 ? more : form < 0 ? 1 / more : 1;
}

/// Heaven beats the Dark, the Dark beats Mortals, Mortals beat Nature, and Nature beats Heaven.
bool beats(const std::string& people, const std::string& other);

/// Places beside one another, or one behind the other.
bool areNeighbours(int place, int other);

} // namespace Odds

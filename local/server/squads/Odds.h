#pragma once

#include <string>

/// Advantages in a battle between squads. Each one multiplies the damage of a hero's hits by 1.5. Heroes have an
/// advantage on a good day, next to a hero of the same race, and against a weaker race. A random squad also gets an
/// advantage for a few seconds. A squad's power doesn't include these advantages.
namespace Odds {

constexpr double more = 1.5;

/// Returns the damage factor for a hero who has a good day (`form` is 1), is tired (-1), or neither (0).
constexpr double timesOf(int form)
{
    return form > 0 ? more : form < 0 ? 1 / more : 1;
}

/// Whether fighters of `race` have an advantage over fighters of the race `other`: Heaven beats the Dark, the Dark
/// beats Mortals, Mortals beat Nature, and Nature beats Heaven.
bool beats(const std::string& race, const std::string& other);

/// Whether two places of a squad are side by side, or one behind the other.
bool areNeighbours(int place, int other);

} // namespace Odds

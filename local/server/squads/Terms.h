#pragma once

// The words in the log of a battle between squads. They are shared by the server, which writes the log, and the module
// `battle`, which shows it.

namespace squads {

/// What happens in a line of the log. Each line begins with the frame and the fighter, as in these examples.
enum class Deed {
    Hits,     ///< "24 a1 hits b2 118 740": damage, and remaining health
    Smites,   ///< "24 a1 smites b2 236 504": a critical hit
    Strikes,  ///< "42 a3 strikes b1 90 650": damage by a skill, and remaining health
    Heals,    ///< "42 a3 heals a1 80 900": healed health, and the result
    Misses,   ///< "25 a2 misses b1"
    Loses,    ///< "66 b1 loses 12 638": damage by fire or poison, and remaining health
    Falls,    ///< "66 b1 falls"
    Casts,    ///< "30 a3 casts 2": begins the second skill
    Favoured, ///< "168 b favoured 120": squad b gets a bonus: it strikes harder for 120 frames
    Burn,     ///< "42 b1 burn 72": has this state for 72 frames; the states below are written in the same way
    Poison,
    Shock,
    Slow,
    Stun,
    Ward
};

/// How a line of the log is written.
struct LineFormat {
    const char* word;
    bool has_whom; ///< whether the name of another fighter follows the word
    int numbers;   ///< how many numbers end the line
};

/// The format for each `Deed`, in the same order.
inline constexpr LineFormat line_formats[] = {
    {"hits", true, 2},    {"smites", true, 2}, {"strikes", true, 2}, {"heals", true, 2},     {"misses", true, 0},
    {"loses", false, 2},  {"falls", false, 0}, {"casts", false, 1},  {"favoured", false, 1}, {"burn", false, 1},
    {"poison", false, 1}, {"shock", false, 1}, {"slow", false, 1},   {"stun", false, 1},     {"ward", false, 1},
};

constexpr const char* wordOf(Deed deed)
{
    return line_formats[int(deed)].word;
}

} // namespace squads

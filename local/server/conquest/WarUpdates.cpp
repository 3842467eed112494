/*
 * Keeps a war as short text lines, each stamped with the version at which its text last changed.
 * compare() raises the version and rebuilds the texts, set() stamps those that differ, and since()
 * collects the lines stamped later than the version a client already has.
 */
#include "WarUpdates.h"

#include <cmath>

namespace conquest {

namespace {

template <class... Numbers>
std::string words(const Numbers&... numbers)
{
    std::string text;
    ((text += " " + std::to_string(numbers)), ...);
    return text;
}

int percent(double share)
{
    // Rounds up, so that a share just above zero, such as 0.001, still gives 1.
    return int(std::ceil(100 * share));
}

} // namespace

void WarUpdates::set(const std::string& what, const std::string& text)
{
    Line& line = lines_[what];
    // A new key starts with an empty text, which never equals one from words(), because those
    // begin with a space.
    if (line.text != text) line = {text, version_};
}

void WarUpdates::compare(const War& war)
{
    ++version_;
    for (int team = 0; team < teams; ++team) set("b" + std::to_string(team), words(war.points(team), war.gain(team)));
    for (int place = 0; place < places; ++place) {
        const Holding& held = war.holdings()[place];
        set("p" + std::to_string(place), words(held.team, held.taker, percent(held.taken), held.target));
        const Cast& cast = war.casts()[place];
        if (cast.power != nobody) set("c" + std::to_string(place), words(cast.power, cast.tick, cast.player));
    }
    for (int i = 0; i < int(war.heroes().size()); ++i) {
        const Hero& hero = war.heroes()[i];
        if (!hero.isThere()) continue;
        const int moment = hero.next == nobody && !hero.hasFallen() ? 0 : hero.since;
        // A time that has passed becomes 0, so the line changes once more when it runs out: at
        // tick 231, 231 gives 0 and 232 stays.
        const auto ahead = [&](int tick) { return tick > war.now() ? tick : 0; };
        set("h" + std::to_string(i), words(percent(hero.health()), hero.place, hero.next, moment, hero.goal,
                                           ahead(hero.brave_until), ahead(hero.safe_until), ahead(hero.led_until)));
    }
    for (int player = 0; player < seats; ++player) {
        const Player& one = war.players()[player];
        set("s" + std::to_string(player), war.isOver() ? words(one.power_ready, int(one.score), one.taken, one.felled)
                                                       : words(one.power_ready, 0, 0, 0));
    }
}

std::string WarUpdates::since(int version) const
{
    std::string text;
    for (const auto& [what, line] : lines_)
        if (line.version > version) text += what + line.text + "\n";
    return text;
}

} // namespace conquest

/*
 * Turns the server's answer into squads, fighters and events, and checks what the replay later
 * uses as an index or a divisor. The squads are read first, because the events refer to fighters
 * by side and place. If a squad is invalid, the fighters are cleared and the events are not read.
 * If a line is invalid, the events before it are kept, but `frames` stays 0, which marks the log
 * as incomplete.
 */
#include "Log.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "game/data/HeroData.h"

namespace squads {

namespace {

constexpr int longest = 60 * 24;          ///< frames; longer battles are invalid
constexpr std::size_t most_events = 3000; ///< logs with more events are invalid

bool isAmount(double value)
{
    // Also rejects NaN. The limit keeps sums in range: 3000 events of less than 1e15 each stay
    // below 3e18, which fits into the std::int64_t used for showing the damage.
    return value >= 0 && value < 1e15;
}

} // namespace

Log::Log(const Element& answer)
{
    const Element battle = answer.child("battle");
    const int lasts = battle.integer("frames");
    won = battle.text("result") == "Win";
    place = battle.text("place");
    const auto squads = battle.children("squad");
    bool makes_sense = squads.size() == sides.size() && lasts > 0 && lasts <= longest;
    // `makes_sense` is tested before each access, so a missing squad is never read.
    for (int side = 0; side < int(sides.size()) && makes_sense; ++side) makes_sense = readSquad(squads[side], side);
    if (!makes_sense) {
        fighters.clear();
        return;
    }
    if (readEvents(battle.text("events"), lasts)) frames = lasts;
}

bool Log::readSquad(const Element& squad, int side)
{
    constexpr int places = 8;
    const auto percent = [&](const char* of) { return std::clamp(squad.integer(of), -99, 999); };
    sides[side] = {.name = squad.text("name"),
                   .power = squad.integer("power"),
                   .line_up = percent("line_up"),
                   .form = percent("form"),
                   .runes = percent("runes"),
                   .is_boss = squad.integer("boss") > 0};
    // Index of this squad's first fighter, as both squads share one list.
    const std::size_t before = fighters.size();
    for (const Element& element : squad.children("fighter")) {
        const Fighter one{.side = side,
                          .place = element.integer("place"),
                          .level = element.integer("level"),
                          .form = element.integer("form"),
                          .is_beside_own_race = element.integer("at_home") > 0,
                          .hp = element.real("hp"),
                          .hero = HeroData::getModel(element.integer("hero_id"))};
        const auto stands_there = [&](const Fighter& other) { return other.side == side && other.place == one.place; };
        // Health must be above 0 because Ranks divides by it. The negated comparison rejects NaN
        // too.
        if (!one.hero || one.place < 1 || one.place > places || !(one.hp > 0) || !isAmount(one.hp)) return false;
        // Two fighters in one place would make a name such as "a3" ambiguous.
        if (std::any_of(fighters.begin(), fighters.end(), stands_there)) return false;
        fighters.push_back(one);
    }
    if (sides[side].name.empty() && fighters.size() > before) sides[side].name = fighters[before].hero->name;
    return fighters.size() > before;
}

bool Log::readEvents(const std::string& text, int last)
{
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);)
        if (events.size() == most_events || !readEvent(line, last)) return false;
    return !events.empty();
}

bool Log::readEvent(const std::string& line, int last)
{
    std::istringstream words(line);
    std::string who, what, whom;
    Event event{};
    words >> event.frame >> who >> what;
    const auto* format = std::find_if(std::begin(line_formats), std::end(line_formats),
                                      [&](const LineFormat& known) { return known.word == what; });
    if (!words || format == std::end(line_formats)) return false;
    // The position in the table is the value of the Deed, so both must have the same order.
    event.what = Deed(format - line_formats);
    event.who = event.what == Deed::Favoured ? int(who == "b") : fighter(who);
    event.whom = -1;
    if (format->has_whom) {
        words >> whom;
        event.whom = fighter(whom);
        if (event.whom < 0) return false;
    }
    if (format->numbers > 0) words >> event.amount;
    if (format->numbers > 1) words >> event.left;
    const int before = events.empty() ? 0 : events.back().frame;
    // Frames may repeat but not decrease, because the replay walks through the events only once.
    // The second test of `words` catches missing numbers.
    if (!words || event.who < 0 || event.frame < before || event.frame > last) return false;
    if (!isAmount(event.amount) || !isAmount(event.left)) return false;
    events.push_back(event);
    return true;
}

int Log::fighter(const std::string& name) const
{
    // Side 1 and place 5 make "b5".
    for (std::size_t i = 0; i < fighters.size(); ++i)
        if (name == (fighters[i].side ? "b" : "a") + std::to_string(fighters[i].place)) return int(i);
    return -1;
}

} // namespace squads

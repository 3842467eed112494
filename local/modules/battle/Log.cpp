#include "Log.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "game/data/HeroData.h"

namespace squads {

namespace {

constexpr int longest = 60 * 24;          ///< frames; longer battles are invalid
constexpr std::size_t most_events = 3000; ///< logs with more events are invalid

/// The values that a line of the log contains after the frame, the fighter and the event.
enum class Rest { Nothing, Amount, AmountLeft, Whom, WhomAmountLeft };

struct Deed {
    const char* what;
    Rest rest;
};

constexpr Deed deeds[] = {
    {"hits", Rest::WhomAmountLeft},  {"smites", Rest::WhomAmountLeft}, {"strikes", Rest::WhomAmountLeft},
    {"heals", Rest::WhomAmountLeft}, {"misses", Rest::Whom},           {"loses", Rest::AmountLeft},
    {"casts", Rest::Amount},         {"favoured", Rest::Amount},       {"falls", Rest::Nothing},
    {"slow", Rest::Amount},          {"burn", Rest::Amount},           {"shock", Rest::Amount},
    {"poison", Rest::Amount},        {"stun", Rest::Amount},           {"ward", Rest::Amount},
};

bool isAmount(double value)
{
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
        if (!one.hero || one.place < 1 || one.place > places || !(one.hp > 0) || !isAmount(one.hp)) return false;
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
    std::string who, whom;
    Event event{};
    words >> event.frame >> who >> event.what;
    const auto* deed =
        std::find_if(std::begin(deeds), std::end(deeds), [&](const Deed& known) { return known.what == event.what; });
    if (!words || deed == std::end(deeds)) return false;
    event.who = event.what == "favoured" ? int(who == "b") : fighter(who);
    event.whom = -1;
    if (deed->rest == Rest::Whom || deed->rest == Rest::WhomAmountLeft) {
        words >> whom;
        event.whom = fighter(whom);
        if (event.whom < 0) return false;
    }
    if (deed->rest != Rest::Nothing && deed->rest != Rest::Whom) words >> event.amount;
    if (deed->rest == Rest::AmountLeft || deed->rest == Rest::WhomAmountLeft) words >> event.left;
    const int before = events.empty() ? 0 : events.back().frame;
    if (!words || event.who < 0 || event.frame < before || event.frame > last) return false;
    if (!isAmount(event.amount) || !isAmount(event.left)) return false;
    events.push_back(event);
    return true;
}

int Log::fighter(const std::string& name) const
{
    for (std::size_t i = 0; i < fighters.size(); ++i)
        if (name == (fighters[i].side ? "b" : "a") + std::to_string(fighters[i].place)) return int(i);
    return -1;
}

} // namespace squads

/*
 * Builds text keys for places and teams and looks them up in the player's language. The kind of a
 * place supplies the middle of the key and its number the end.
 */
#include "Words.h"

#include "game/common/InterSwf.h"

namespace cq {

namespace {

const char* kindOf(const Place& place)
{
    switch (place.kind) {
    case Kind::Home:
        return "HOME";
    case Kind::Throne:
        return "THRONE";
    case Kind::Tower:
        return "TOWER";
    case Kind::Shrine:
        return "SHRINE";
    case Kind::Spring:
        return "SPRING";
    default:
        return "VILLAGE";
    }
}

} // namespace

std::string nameOf(const State& state, const Place& place)
{
    // Uses the home's own number, not `place.team`, so a captured home keeps the name of its
    // original side.
    if (place.kind == Kind::Home) return nameOfSide(state, place.number);
    return textOf("UI_CQ_" + std::string(kindOf(place)) + "_" + std::to_string(place.number));
}

std::string nameOfSide(const State& state, int team)
{
    const std::string& name = state.sides[team].name;
    // `team` must be a valid index, not `nobody`. Team 0 without a name gets the text for region
    // 1.
    return name.empty() ? textOf("UI_PAGE_GCQ3_JOIN_TEXT_REGION_" + std::to_string(team + 1)) : name;
}

std::string describe(const Place& place)
{
    return textOf("UI_CQ_ABOUT_" + std::string(kindOf(place)));
}

} // namespace cq

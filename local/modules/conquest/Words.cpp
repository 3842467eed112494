#include "Words.h"

#include "game/common/InterSwf.h"

namespace cq {

namespace {

const char* kindOf(const Place& place)
{
    switch (place.kind) {
    case 'H':
        return "HOME";
    case '*':
        return "THRONE";
    case 't':
        return "TOWER";
    case 'f':
        return "SHRINE";
    case 's':
        return "SPRING";
    default:
        return "VILLAGE";
    }
}

} // namespace

std::string nameOf(const State& state, const Place& place)
{
    if (place.kind == 'H') return nameOfSide(state, place.number);
    return textOf("UI_CQ_" + std::string(kindOf(place)) + "_" + std::to_string(place.number));
}

std::string nameOfSide(const State& state, int banner)
{
    const std::string& name = state.sides[std::size_t(banner)].name;
    return name.empty() ? textOf("UI_PAGE_GCQ3_JOIN_TEXT_REGION_" + std::to_string(banner + 1)) : name;
}

std::string about(const Place& place)
{
    return textOf("UI_CQ_ABOUT_" + std::string(kindOf(place)));
}

} // namespace cq

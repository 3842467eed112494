/*
 * Runs the function registered for a request path and undoes its changes if it is refused.
 * Constructing `Actions` objects fills one shared map, which `kindOf()` and `act()` search.
 * `passTime()` comes first: `act()` takes its backup afterwards, so a refusal keeps the simulated
 * time.
 */
#include "Actions.h"

#include <cstdio>
#include <map>
#include <stdexcept>

#include "Rules.h"

namespace {

std::map<std::string, Actions::Entry>& known()
{
    // Created on first use, because global `Actions` objects in other source files may be
    // constructed before this file's globals.
    static std::map<std::string, Actions::Entry> actions;
    return actions;
}

} // namespace

Actions::Actions(std::initializer_list<Entry> actions)
{
    // `emplace()` keeps an existing entry, so a repeated path throws instead of replacing the
    // first function.
    for (const Entry& action : actions)
        if (!known().emplace(action.path, action).second)
            throw std::logic_error(std::string(action.path) + " is defined twice");
}

Actions::Kind Actions::kindOf(const std::string& path)
{
    const auto action = known().find(path);
    return action == known().end() ? Question : action->second.kind; // a request that is refused changes nothing
}

void Actions::passTime(World& world)
{
    Rules::update(world);
    Rules::grow(world);
    Rules::copyToOrg(world);
}

// A `Refusal` reports its own code; other standard exceptions, such as for an unknown path, are
// logged and answered with "invalid_access". Both restore `world` and `World::common()`.
std::string Actions::act(World& world, const std::string& path, const Query& query)
{
    const auto locale = query.find("locale");
    Reply reply(locale == query.end() ? "en" : locale->second);
    const World before = world, common = World::common();
    try {
        const auto action = known().find(path);
        if (action == known().end()) throw std::logic_error("there is no such action");
        Turn turn(world, path, query, reply);
        action->second.act(turn);
        Rules::grow(world);
        Rules::update(world);
        turn.answer(world.the("player"));
        return reply.text();
    } catch (const Refusal& refusal) {
        reply.refuse(refusal.code, refusal.type);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "local-server: %s: %s\n", path.c_str(), error.what());
        reply.refuse("invalid_access", Refusal().type);
    }
    world = before;
    World::common() = common;
    return reply.text();
}

#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <utility>

#include "World.h"

/// What the game server does for a request. Each file of actions/ adds those of its area:
///
///     const Actions town{
///         {"town/doNormalTax", [](World& world, const Query&, Reply& reply) {
///              world.the("player")["gold"] += 500;
///              reply.add(world.the("player"));
///          }},
///     };
///
/// Quests that the request names are counted before.
class Actions {
public:
    using Action = std::function<void(World& world, const Query& query, Reply& reply)>;

    Actions(std::initializer_list<std::pair<const char*, Action>> actions);

    static const Action* find(const std::string& path); ///< null when the server doesn't know it
};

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
///              if (!take(world, "i6*1", reply)) return; // refused: the player reads why
///              world.the("player")["gold"] += 500;
///              reply.add(world.the("player_tax"));
///          }},
///     };
///
/// Before it, quests that the request names are counted, and what there is is kept as org_...; after it levels rise,
/// and the player joins the answer.
class Actions {
public:
    using Action = std::function<void(World& world, const Query& query, Reply& reply)>;

    Actions(std::initializer_list<std::pair<const char*, Action>> actions);

    static const Action* find(const std::string& path); ///< null when the server doesn't know it
};

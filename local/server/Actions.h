#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <utility>

#include "Turn.h"

/// The actions of the game server, a function for each request path. Each file in actions/ adds the actions of one
/// area:
///
///     const Actions town{
///         {"town/doNormalTax",
///          [](Turn& turn) {
///              const Record tax = turn.the("player_tax");
///              turn.need(tax["normal_use"] < tax["normal_max"], "max_normal_tax");
///              turn.pay("Accelerate");
///              tax["normal_use"] += 1;
///              turn.give("g0*500");
///              turn.count("NormalTaxCount");
///              turn.answer(tax);
///          }},
///     };
///
/// `Turn` contains all that an action needs. A refused action changes nothing. After each action, the server raises
/// levels and adds the player record to the answer. It also sets fields such as `org_gold`, the gold before the action.
class Actions {
public:
    using Action = std::function<void(Turn& turn)>;

    Actions(std::initializer_list<std::pair<const char*, Action>> actions);

    /// Simulates the time since the last request. Called before each `act()`.
    static void passTime(World& world);

    /// Carries out a request, which may change the player's game, and returns the answer.
    static std::string act(World& world, const std::string& path, const Query& query);

    static std::string answer(World& world, const std::string& path, const Query& query)
    {
        passTime(world);
        return act(world, path, query);
    }
};

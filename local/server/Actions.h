#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <utility>

#include "Turn.h"

/// What the game server does for a request. Each file of actions/ adds those of its area:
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
/// Turn.h has all that an action can say. What is refused has changed nothing. By themselves follow: org_gold and its
/// likes, levels that experience has reached, and the player, who stands last in each answer.
class Actions {
public:
    using Action = std::function<void(Turn& turn)>;

    Actions(std::initializer_list<std::pair<const char*, Action>> actions);

    /// The answer to a request, which may have changed the player's game.
    static std::string answer(World& world, const std::string& path, const Query& query);
};

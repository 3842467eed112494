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
///         {"town/TaxInfo", Actions::Question, [](Turn& turn) { turn.answer(turn.the("player_tax")); }},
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

    /// Who causes a request. Only the player's own actions change the date of the saved game. Otherwise, a window that
    /// was left open would have a newer file than the computer on which the player has continued the game.
    enum Kind {
        Chosen,      ///< the player: the changes are saved at once
        Question,    ///< the client, for example to refresh an open page: they are saved with the player's next action
        DailyReward, ///< the client, when a day begins: they are saved at once, but the file keeps its date
    };

    struct Entry {
        Entry(const char* path, Action act) : Entry(path, Chosen, std::move(act)) {}
        Entry(const char* path, Kind kind, Action act) : path(path), kind(kind), act(std::move(act)) {}

        const char* path;
        Kind kind;
        Action act;
    };

    Actions(std::initializer_list<Entry> actions);

    static Kind kindOf(const std::string& path);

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

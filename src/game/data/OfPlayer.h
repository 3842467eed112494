#pragma once

#include <concepts>
#include <functional>
#include <list>
#include <memory>

#include "platform/Clock.h"

/// The variables that hold what is the player's. They are named once, below their definitions:
///
///     const OfPlayer kept(battle_log_list, last_battle_log_id);
///
/// Whoever comes in from the title may be another, and finds them as they were when the program began. Who is let in
/// again unseen keeps them. What outlives the players is listed in tests/house_test.cpp, which finds what nobody names.
class OfPlayer {
public:
    template <class... Variables>
    explicit OfPlayer(Variables&... variables)
    {
        (all().push_back(beginningOf(variables)), ...);
    }

    static void forget()
    {
        ++players_;
        for (const auto& begin : all()) begin();
    }

    /// Makes a call in his name, unless he has gone by then.
    static void later(Clock::Call call, double milliseconds)
    {
        const auto unlessGone = [call = std::move(call), player = players_] {
            if (player == players_) call();
        };
        Clock::later(unlessGone, milliseconds);
    }

private:
    template <class Variable>
    static std::function<void()> beginningOf(Variable& variable)
    {
        if constexpr (std::copyable<Variable>)
            return [&variable, first = variable] { variable = first; };
        else // such as a record with countdowns: it begins as its type says, and its watchers sign off by themselves
            return [&variable] {
                std::destroy_at(&variable);
                std::construct_at(&variable);
            };
    }

    static inline int players_ = 0; ///< who have come in

    /// Whichever file names its variables first.
    static std::list<std::function<void()>>& all()
    {
        static std::list<std::function<void()>> the;
        return the;
    }
};

/// The same for what only holds on his server, such as its tables: the next one may have others.
using OfServer = OfPlayer;

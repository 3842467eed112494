#pragma once

#include <concepts>
#include <functional>
#include <list>
#include <memory>

#include "platform/Clock.h"

/// Registers variables that belong to the logged-in player. Define the variables first, then write:
///
///     const PlayerScoped of_player(battle_log_list, last_battle_log_id);
///
/// The title screen resets the variables to their initial values before a login, because another player may log in. A
/// login that only renews an expired session doesn't reset them. Variables that outlive the player are listed in
/// tests/house_test.cpp, which fails if a variable is neither registered nor listed.
class PlayerScoped {
public:
    template <class... Variables>
    explicit PlayerScoped(Variables&... variables)
    {
        (all().push_back(beginningOf(variables)), ...);
    }

    static void forget()
    {
        ++times_forgotten_;
        for (const auto& begin : all()) begin();
    }

    /// Calls `call` after the delay, unless `forget()` is called before.
    static void later(Clock::Call call, double milliseconds)
    {
        const auto unlessGone = [call = std::move(call), times = times_forgotten_] {
            if (times == times_forgotten_) call();
        };
        Clock::later(unlessGone, milliseconds);
    }

private:
    template <class Variable>
    static std::function<void()> beginningOf(Variable& variable)
    {
        if constexpr (std::copyable<Variable>)
            return [&variable, first = variable] { variable = first; };
        else // records with countdowns can't be copied: reset the variable by constructing it again
            return [&variable] {
                std::destroy_at(&variable);
                std::construct_at(&variable);
            };
    }

    static inline int times_forgotten_ = 0;

    /// The list is a local static, because any file may be the first to register its variables.
    static std::list<std::function<void()>>& all()
    {
        static std::list<std::function<void()>> the;
        return the;
    }
};

/// Registers variables that belong to the game server, such as its price list. They are reset before each login, too,
/// because the player may choose another server.
using ServerScoped = PlayerScoped;

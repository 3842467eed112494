#pragma once

#include <functional>
#include <memory>
#include <vector>

/// The variables that are the player's. They are named once, below their definitions:
///
///     const OfPlayer kept(battle_log_list, last_battle_log_id);
///
/// Whoever comes in from the title may be another, and finds them as new. Who is let in again unseen keeps them.
class OfPlayer {
public:
    template <class... Variables>
    explicit OfPlayer(Variables&... variables)
    {
        (all_.push_back([&variables] { makeNew(variables); }), ...);
    }

    static void forget()
    {
        for (const auto& each : all_) each();
    }

private:
    /// In its place, for records with countdowns can't be assigned.
    template <class Variable>
    static void makeNew(Variable& variable)
    {
        std::destroy_at(&variable);
        std::construct_at(&variable);
    }

    static inline std::vector<std::function<void()>> all_;
};

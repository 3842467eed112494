#pragma once

#include <typeinfo>
#include <utility>

/// Anything that a reward may hold: an item stack, a piece of equipment, a hero, a rune, an amount of something.
/// Whoever shows it asks for its class.
struct RewardObject {
    virtual ~RewardObject() = default;

    /// Its kind, and which one of that kind where each is a thing of its own. Every record of the same thing says so.
    virtual std::pair<int, int> which() const = 0;

    bool isSame(const RewardObject& other) const { return typeid(*this) == typeid(other) && which() == other.which(); }
};

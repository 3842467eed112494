#pragma once

#include <typeinfo>
#include <utility>

/// Anything that a reward can contain: an item stack, a piece of equipment, a hero, a rune, or an amount of a resource.
/// Screens find out the type with `dynamic_cast`.
struct RewardObject {
    virtual ~RewardObject() = default;

    /// Returns two numbers that identify the thing. Example: a piece of equipment returns the id of its kind and its
    /// own id.
    virtual std::pair<int, int> which() const = 0;

    bool isSame(const RewardObject& other) const { return typeid(*this) == typeid(other) && which() == other.which(); }
};

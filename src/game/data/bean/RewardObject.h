#pragma once

/// Anything that a reward may hold: an item stack, a piece of equipment, a hero, a rune, an amount of something.
/// Whoever shows it asks for its class.
struct RewardObject {
    virtual ~RewardObject() = default;
};

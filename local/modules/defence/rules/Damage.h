#pragma once

#include <array>
#include <string>

namespace defence {

/// Kinds of damage, one for each kind of tower: two for each of the races Heaven, Dark, Nature and Mortal.
enum class Power { Light, Lightning, Ice, Dark, Poison, Wisp, Arrow, Cannon };
constexpr int powers = 8;

/// Lasting effects of a hit. The skill table refers to them by number.
enum class Ailment { None, Slow, Burn, Shock, Poison, Stun };
constexpr int ailments = 6;

/// The effect of a hit on an enemy.
struct Hit {
    double damage = 0;
    Power power = Power::Light;
    Ailment ailment = Ailment::None;
    bool only_ailment = false; ///< the hit causes its ailment, but no direct damage
    bool is_skill = false;     ///< breaks all shields with one hit, and always reaches flying enemies
    double lasts = 1;          ///< multiplies the duration of the ailment
};

/// The resistances and weaknesses of an enemy, which follow from its traits.
struct Nature {
    std::array<double, powers> share; ///< factors for the damage, by kind of damage
    std::array<bool, ailments> refuses{};
    bool flies = false;

    /// Reads the traits of an enemy from a text such as "harmor fire", which means heavy armour and a body of fire.
    static Nature of(const std::string& traits);

    /// Returns the factor for a tower's damage. Poison and cannons can't hit flying enemies.
    double shareOf(Power power) const
    {
        return flies && (power == Power::Poison || power == Power::Cannon) ? 0 : share[std::size_t(power)];
    }
};

Ailment ailmentOf(const std::string& debuff); ///< returns the ailment with this name in the bullet table
Power powerOf(Ailment ailment); ///< returns the kind of damage that a skill does if it causes this ailment

} // namespace defence

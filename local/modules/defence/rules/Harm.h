#pragma once

#include <array>
#include <string>

namespace defence {

/// What a hit is made of: the eight kinds of towers, in the order of their families.
enum class Power { Light, Lightning, Ice, Dark, Poison, Wisp, Arrow, Cannon };
constexpr int powers = 8;

/// What a hit may leave behind. Skills name them by these numbers.
enum class Ailment { None, Slow, Burn, Shock, Poison, Stun };
constexpr int ailments = 6;

/// What a hit brings upon an enemy.
struct Harm {
    double damage = 0;
    Power power = Power::Light;
    Ailment ailment = Ailment::None;
    bool seeps = false;    ///< does its damage through the ailment alone
    bool is_skill = false; ///< breaks all shields at once, and reaches what flies
    double lasts = 1;      ///< how much longer than usual the ailment stays
};

/// How an enemy takes what hits it, by its traits.
struct Nature {
    std::array<double, powers> share; ///< of the damage that reaches it
    std::array<bool, ailments> refuses{};
    bool flies = false;

    /// From words such as "harmor fire".
    static Nature of(const std::string& traits);

    /// 0: out of reach, as what flies is for all that happens on the ground.
    double shareOf(Power power) const
    {
        return flies && (power == Power::Poison || power == Power::Cannon) ? 0 : share[std::size_t(power)];
    }
};

Ailment ailmentOf(const std::string& debuff); ///< by the word that bullets carry
Power powerOf(Ailment ailment);               ///< what a skill strikes with that leaves this behind

} // namespace defence

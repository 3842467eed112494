#include "Damage.h"

#include <sstream>

namespace defence {

namespace {

struct Trait {
    const char* word;
    Ailment refuses;
    std::array<double, powers> share;
};

/// The traits of enemies, such as "harmor" (heavy armour). A trait can make enemies immune to an ailment. It also has a
/// factor for each kind of damage.
constexpr Trait traits[] = {
    //                             light  lightning ice  dark  poison wisp  arrow cannon
    {"fire", Ailment::Burn, {{0.5, 1, 1.5, 1, 1, 1, 1, 1}}},
    {"ice", Ailment::Slow, {{1.5, 1, 0.5, 1, 1, 1, 1, 1}}},
    {"plant", Ailment::Poison, {{1.5, 1, 1, 1, 0.5, 1, 1, 1}}},
    {"mollusc", Ailment::Stun, {{1, 1, 1, 1, 1, 1, 1.5, 0.5}}},
    {"larmor", Ailment::None, {{1, 1, 1, 1, 1, 0.7, 0.7, 1}}},
    {"harmor", Ailment::None, {{1, 1, 1, 1, 1, 0.5, 0.5, 0.5}}},
};

} // namespace

Nature Nature::of(const std::string& words)
{
    Nature nature;
    nature.share.fill(1);
    std::istringstream each(words);
    for (std::string word; each >> word;) {
        if (word == "immune") nature.refuses.fill(true);
        if (word == "fly") nature.flies = true;
        for (const Trait& trait : traits) {
            if (word != trait.word) continue;
            nature.refuses[std::size_t(trait.refuses)] = true;
            for (std::size_t i = 0; i < powers; ++i) nature.share[i] *= trait.share[i];
        }
    }
    return nature;
}

Ailment ailmentOf(const std::string& debuff)
{
    if (debuff == "slow") return Ailment::Slow;
    if (debuff == "burn") return Ailment::Burn;
    if (debuff == "shock") return Ailment::Shock;
    if (debuff == "poison") return Ailment::Poison;
    if (debuff.starts_with("stun")) return Ailment::Stun;
    return Ailment::None;
}

Power powerOf(Ailment ailment)
{
    switch (ailment) {
    case Ailment::Slow:
        return Power::Ice;
    case Ailment::Burn:
        return Power::Light;
    case Ailment::Shock:
        return Power::Lightning;
    case Ailment::Poison:
        return Power::Poison;
    case Ailment::Stun:
        return Power::Cannon;
    case Ailment::None:
        break;
    }
    return Power::Dark;
}

} // namespace defence

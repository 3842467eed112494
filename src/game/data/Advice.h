#pragma once

#include <memory>
#include <string>

struct Equip;
struct Hero;

/// Finds the best advice after a lost battle, such as summoning a hero or upgrading a tower. The best advice is the one
/// that would strengthen the player's defenders most. Advice that costs silver, time or heroes counts only half.
namespace Advice {

enum class Kind {
    CastSkills, ///< use the skills in battle; suggested if no other step would help
    Gift,       ///< claim a quest's reward; preferred to steps that cost something
    Summon,     ///< summon a hero without paying gold, for an empty tower place
    Place,      ///< put an idle hero on an empty tower place
    Wear,       ///< put on better equipment from the storage
    Collect,    ///< collect a finished training
    Read,       ///< read training books from the storage
    Train,
    Forge, ///< enhance a piece that the hero wears
    Tower, ///< upgrade the hero's tower
    Rebirth,
    Replace, ///< give the weakest tower to a stronger idle hero
};

struct Step {
    Kind kind = Kind::CastSkills;
    std::shared_ptr<Hero> hero;     ///< null for `CastSkills`, `Gift` and `Summon`
    std::shared_ptr<Equip> piece;   ///< the piece to enhance; null except for `Forge`
    std::shared_ptr<Hero> replaced; ///< the hero who loses the tower; null except for `Replace`
    int place = 0;                  ///< the number of the tower place; 0 except for `Place` and `Replace`
    std::string text;
};

Step afterDefeatAt(int section_id);

std::shared_ptr<Hero> toBeReborn(); ///< returns the first hero on the hero page who can be reborn, or null

} // namespace Advice

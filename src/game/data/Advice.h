#pragma once

#include <memory>
#include <string>

struct Equip;
struct Hero;

/// What the player can do right now that would help those who defend a place most, in a sentence. It counts what each
/// step would add to their blows. What he has only to take goes before what costs him silver or time.
namespace Advice {

enum class Kind {
    CastSkills, ///< nothing else helps
    Gift,       ///< a quest's reward, before he spends anything
    Summon,     ///< a summons that costs nothing, for a free place
    Place,      ///< an idle hero becomes a tower
    Wear,       ///< the storage has something better
    Collect,    ///< a training is over
    Read,       ///< the books of the storage
    Train,
    Forge, ///< what the hero wears
    Tower, ///< its next step
    Rebirth,
};

struct Step {
    Kind kind = Kind::CastSkills;
    std::shared_ptr<Hero> hero;   ///< whom it is about; null when it names nobody
    std::shared_ptr<Equip> piece; ///< for the forge
    std::string text;
};

Step afterDefeatAt(int section_id);

std::shared_ptr<Hero> toBeReborn(); ///< the first who can be now; null when nobody can

} // namespace Advice

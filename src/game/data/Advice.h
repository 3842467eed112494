#pragma once

#include <memory>
#include <string>

struct Hero;

/// What the player can do right now that would help those who defend a place most, in a sentence. It counts what each
/// step would add to their blows: an idle hero, a taller tower, better equipment, silver for the forge, a training, a
/// rebirth.
namespace Advice {

struct Step {
    std::string text;
    std::shared_ptr<Hero> to_be_reborn; ///< null when it is something else
};

Step afterDefeatAt(int section_id);

std::shared_ptr<Hero> toBeReborn(); ///< the first who can be now; null when nobody can

} // namespace Advice

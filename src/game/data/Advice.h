#pragma once

#include <string>

/// What the player can do right now that would help those who defend a place most, in a sentence. It counts what each
/// step would add to their blows: an idle hero, a taller tower, better equipment, silver for the forge, a training.
namespace Advice {

std::string afterDefeatAt(int section_id);

} // namespace Advice

// The drawings and layouts that the module brings along.

#include "../EmbeddedFile.h"
#include "platform/ArtNode.h"
#include "platform/Theme.h"

extern "C" const EmbeddedFile battle_theme[], battle_art[];

namespace {

const bool announced = [] {
    for (const EmbeddedFile* file = battle_theme; file->name; ++file)
        Theme::add(ArtNode::text(file->name, file->content(), "theme"));
    for (const EmbeddedFile* file = battle_art; file->name; ++file)
        ArtNode::addFile("game/battle/" + std::string(file->name), std::string(file->content()));
    return true;
}();

} // namespace

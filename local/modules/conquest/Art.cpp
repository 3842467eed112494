// The drawings and layouts that the module brings along for the conquest.

#include "../EmbeddedFile.h"
#include "platform/ArtNode.h"
#include "platform/Theme.h"

extern "C" const EmbeddedFile conquest_theme[], conquest_art[];

namespace {

const bool announced = [] {
    for (const EmbeddedFile* file = conquest_theme; file->name; ++file)
        Theme::add(ArtNode::text(file->name, file->content(), "theme"));
    for (const EmbeddedFile* file = conquest_art; file->name; ++file)
        ArtNode::addFile("game/cq/" + std::string(file->name), std::string(file->content()));
    return true;
}();

} // namespace

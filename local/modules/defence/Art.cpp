// The battle's own drawings and layouts, which the module brings along.

#include "../EmbeddedFile.h"
#include "platform/ArtNode.h"
#include "platform/Theme.h"

extern "C" const EmbeddedFile defence_theme[], defence_art[];

namespace {

const bool announced = [] {
    for (const EmbeddedFile* file = defence_theme; file->name; ++file)
        Theme::add(ArtNode::text(file->name, file->content(), "theme"));
    // On the field the monsters' shadows stay on the ground.
    Theme::add(ArtNode::text("shadows", "<theme><shape name=\"m-ground\"/></theme>", "theme"));
    for (const EmbeddedFile* file = defence_art; file->name; ++file)
        ArtNode::addFile("game/play3/" + std::string(file->name), std::string(file->content()));
    return true;
}();

} // namespace

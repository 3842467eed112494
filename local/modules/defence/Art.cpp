// The battle's own drawings and layouts, which the module brings along.

#include "../EmbeddedFile.h"
#include "platform/ArtNode.h"
#include "platform/Theme.h"

extern "C" const EmbeddedFile defence_theme[], defence_art[], defence_skills[];

namespace {

void addArt(const EmbeddedFile* files, const std::string& folder)
{
    for (const EmbeddedFile* file = files; file->name; ++file)
        ArtNode::addFile(folder + file->name, std::string(file->content()));
}

const bool announced = [] {
    for (const EmbeddedFile* file = defence_theme; file->name; ++file)
        Theme::add(ArtNode::text(file->name, file->content(), "theme"));
    // On the field the monsters' shadows stay on the ground.
    Theme::add(ArtNode::text("shadows", "<theme><shape name=\"m-ground\"/></theme>", "theme"));
    addArt(defence_art, "game/play3/");
    addArt(defence_skills, "game/play3/skill/");
    return true;
}();

} // namespace

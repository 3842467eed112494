// The art library: the towers as they stand in the town, one symbol for each hero type, line and level.

#include "../EmbeddedFile.h"
#include "platform/Theme.h"

extern "C" const EmbeddedFile art_files[];

namespace {

constexpr const char* kinds[4][2] = {{"light", "thunder"}, {"poison", "wisp"}, {"guard", "cannon"}, {"ice", "dark"}};
constexpr int levels = 4;

/// A tower of the theme. Its foot stands at 53.5 162.5, where the town wants it.
std::string symbolOf(const char* kind, int level)
{
    return "<symbol size=\"107 180\"><panel look=\"tower-" + std::string(kind) + "-" + std::to_string(level) +
           "\" at=\"-16.5 -15.5\"/><button name=\"btn\" at=\"14 40\" size=\"80 140\"/></symbol>";
}

const bool announced = [] {
    for (const EmbeddedFile* file = art_files; file->name; ++file)
        if (std::string_view(file->name).ends_with(".xml"))
            Theme::add(ArtNode::text(file->name, file->content(), "theme"));
    for (int type = 0; type < 4; ++type)
        for (int line = 0; line < 2; ++line)
            for (int level = 0; level < levels; ++level)
                ArtNode::addFile("MCTower_" + std::to_string(type) + (line ? "_b_" : "_a_") + std::to_string(level) +
                                     ".xml",
                                 symbolOf(kinds[type][line], level));
    return true;
}();

} // namespace

// Registers the drawings of the towers, the town's tower symbols (one for each race, upgrade branch and level), and the
// animations of the skills.

#include "../EmbeddedFile.h"
#include "platform/Theme.h"

extern "C" const EmbeddedFile art_files[], skill_files[];

namespace {

constexpr const char* kinds[4][2] = {{"light", "thunder"}, {"poison", "wisp"}, {"guard", "cannon"}, {"ice", "dark"}};
constexpr int levels = 4;

/// The client draws towers of the Dark race a few pixels off their place. These are the distances, by upgrade branch
/// (A, B) and level. `symbolOf()` subtracts them, so that the towers stand exactly on their place.
constexpr int town_steps[2][levels][2] = {{{0, -3}, {0, 0}, {-3, -2}, {0, -3}}, {{-2, 0}, {7, 2}, {3, 7}, {6, 5}}};

/// The area that reacts to taps, by the tower's level.
constexpr const char* grasp[levels] = {"at=\"12 60\" size=\"84 120\"", "at=\"6 40\" size=\"96 140\"",
                                       "at=\"0 20\" size=\"108 160\"", "at=\"-8 4\" size=\"124 176\""};

/// Returns the symbol of a tower. The tower's foot is at x 53.5 and y 162.5, where the town expects it.
std::string symbolOf(int type, int branch, int level)
{
    constexpr int dark = 3;
    const int *step = town_steps[branch][level], none[] = {0, 0};
    if (type != dark) step = none;
    const std::string at = std::to_string(-16.5 - step[0]) + " " + std::to_string(-15.5 - step[1]);
    return "<symbol size=\"107 180\"><panel look=\"tower-" + std::string(kinds[type][branch]) + "-" +
           std::to_string(level) + "\" at=\"" + at + "\" pointer=\"no\"/><button name=\"btn\" " + grasp[level] +
           "/></symbol>";
}

const bool announced = [] {
    for (const EmbeddedFile* file = art_files; file->name; ++file)
        if (std::string_view(file->name).ends_with(".xml"))
            Theme::add(ArtNode::text(file->name, file->content(), "theme"));
    for (const EmbeddedFile* file = skill_files; file->name; ++file)
        ArtNode::addFile("game/play3/skill/" + std::string(file->name), std::string(file->content()));
    for (int type = 0; type < 4; ++type)
        for (int branch = 0; branch < 2; ++branch)
            for (int level = 0; level < levels; ++level)
                ArtNode::addFile("MCTower_" + std::to_string(type) + (branch ? "_b_" : "_a_") + std::to_string(level) +
                                     ".xml",
                                 symbolOf(type, branch, level));
    return true;
}();

} // namespace

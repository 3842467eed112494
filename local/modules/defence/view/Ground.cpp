/*
 * Shows the ground of a battle in two layers: a drawing generated from the map's routes and tower
 * places, and the picture that the map names. `show` can be called for one map after another; it
 * replaces the drawing in the theme and then requests the picture.
 */
#include "Ground.h"

#include <sstream>

#include "game/common/data/ImageResource.h"
#include "platform/Stage.h"
#include "platform/Theme.h"

namespace defence {

namespace {

constexpr const char* look = "battle-ground-drawn";

/// Returns a theme file with a drawing of the map.
std::string drawingOf(const Element& map)
{
    const Field field(map);
    std::ostringstream theme;
    theme << "<theme><look name=\"" << look << "\" box=\"1280 720\"><use look=\"battle-ground\"/>";
    const auto pave = [&](const char* color, int width) {
        for (const auto& [number, route] : field.routes) {
            char command = 'M';
            theme << "<path line=\"" << color << "\" width=\"" << width << "\" d=\"";
            for (const Point& corner : route.corners()) {
                // The first corner starts the path with M, the others continue it with L, as in
                // SVG.
                theme << command << corner.x << " " << corner.y << " ";
                command = 'L';
            }
            theme << "\"/>";
        }
    };
    // All routes are paved with the dark color before any gets the light one, which leaves a
    // border of 5 on each side. Doing both route by route would draw borders across the crossings.
    pave("#5a4020", 92);
    pave("#d2ae74", 82);
    for (const auto& [number, place] : field.places)
        theme << "<circle at=\"" << place.x << " " << place.y
              << "\" r=\"50 22\" fill=\"#8a7a5a\" line=\"ink\" width=\"3\"/>";
    theme << "</look></theme>";
    return theme.str();
}

} // namespace

Ground::Ground(Container& where)
    : roads_(where.make<Panel>("battle-ground", Stage::width, Stage::height)), picture_(where.make<Bitmap>())
{
    picture_.room = {Stage::width, Stage::height};
}

void Ground::show(const Element& map)
{
    Theme::add(ArtNode::text(look, drawingOf(map), "theme"));
    // All maps share one look name, so the panel takes another look in between; otherwise the name
    // wouldn't change from one map to the next.
    roads_.setLook("battle-ground");
    roads_.setLook(look);
    ImageResource::show(picture_, "images", map.text("image"));
}

} // namespace defence

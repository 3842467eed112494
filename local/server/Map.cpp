#include "Map.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <functional>
#include <random>

#include "platform/Theme.h"

namespace {

constexpr double road_width = 84, wide = 1280, high = 720;

/// The corners of a route: legs go right, left, down or up.
std::vector<Point> cornersOf(pugi::xml_node route)
{
    Point at{double(Record(route)["start_x"]), double(Record(route)["start_y"])};
    std::vector<Point> corners{at};
    for (const auto point : route.child("point_list").children("point")) {
        const int direction = Record(point)["direction"], distance = Record(point)["distance"];
        (direction < 3 ? at.x : at.y) += direction % 2 ? distance : -distance;
        corners.push_back(at);
    }
    return corners;
}

double distance(Point at, Point from, Point to)
{
    const double length = std::pow(to.x - from.x, 2) + std::pow(to.y - from.y, 2);
    const double along =
        length == 0
            ? 0
            : std::clamp(((at.x - from.x) * (to.x - from.x) + (at.y - from.y) * (to.y - from.y)) / length, 0.0, 1.0);
    return std::hypot(from.x + along * (to.x - from.x) - at.x, from.y + along * (to.y - from.y) - at.y);
}

std::string pathOf(const std::vector<Point>& corners)
{
    std::string path;
    char command[64];
    for (const Point& corner : corners) {
        std::snprintf(command, sizeof command, "%c%g %g ", path.empty() ? 'M' : 'L', corner.x, corner.y);
        path += command;
    }
    return path;
}

std::string use(const std::string& look, double x, double y, double width, double height)
{
    char layer[160];
    std::snprintf(layer, sizeof layer, "<use look=\"%s\" at=\"%g %g\" size=\"%g %g\"/>", look.c_str(), x - width / 2,
                  y - height, width, height);
    return layer;
}

} // namespace

std::string drawMap(const Record& map)
{
    const std::string name = map["image"].text(), land = name.substr(name.find('-') + 1);
    std::vector<std::vector<Point>> roads;
    for (const auto route : map.node().child("route_list").children("route")) roads.push_back(cornersOf(route));

    std::string drawing = "<use look=\"land/" + land + "\" size=\"1280 720\"/>";
    const auto pave = [&](const char* color, double width) {
        for (const auto& road : roads)
            drawing +=
                "<path d=\"" + pathOf(road) + "\" line=\"" + color + "\" width=\"" + std::to_string(width) + "\"/>";
    };
    pave("road-shade/35", road_width + 26);
    pave("road-edge", road_width + 8);
    pave("road", road_width - 4);
    pave("road-light/50", road_width / 3);

    std::vector<Point> towers;
    for (const auto tower : map.node().child("tower_list").children("tower")) {
        towers.push_back({double(Record(tower)["x"]), double(Record(tower)["y"])});
        drawing += use("land/place", towers.back().x, towers.back().y + 26, 108, 58);
    }

    // Trees and rocks stand where no road and no tower is, the nearer ones in front.
    std::mt19937 random(unsigned(std::hash<std::string>()(name)));
    for (double y = 60; y < high + 60; y += 34)
        for (double x = double(random() % 70); x < wide; x += 46 + double(random() % 60)) {
            const Point at{x, y + double(random() % 26)};
            double free = 1e9;
            for (const auto& road : roads)
                for (std::size_t i = 1; i < road.size(); ++i)
                    free = std::min(free, distance(at, road[i - 1], road[i]) - road_width / 2 - 26);
            for (const Point& tower : towers) {
                const double depth = at.y - tower.y; // neither hides the other, and nothing looks out above a tower
                free = std::min(free, std::hypot(at.x - tower.x, depth * (depth > 0 ? 0.65 : 0.5)) - 86);
            }
            if (free < 0 || random() % 100 > 62) continue;
            const double size = 44 + double(random() % 30);
            drawing += use("land/" + land + "-" + std::to_string(random() % 3), at.x, at.y, size, size * 1.4);
        }
    if (const std::string front = "land/" + land + "-front"; Theme::has(front))
        drawing += "<use look=\"" + front + "\"/>";
    return drawing;
}

/*
 * Turns a map record into one XML string, painted from back to front. Routes and towers are first
 * read into a Ground, which the later steps ask for free space; its distances are negative inside
 * a road or a tower. The landmark is placed first, flat decorations then avoid it, and plants
 * avoid both, so this order must stay. Flat things are appended at once, while the landmark and
 * the plants wait until they are sorted by their feet. One random generator runs through all
 * steps, so an additional draw in one step changes everything random after it.
 */
#include "Map.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <functional>
#include <map>
#include <random>
#include <vector>

#include "platform/Theme.h"

namespace {

// The background in drawMap() and the box in Pictures.cpp repeat this size as text, so all of them
// must change together.
constexpr double wide = 1280, high = 720;

/// The parts of the map that are already in use. Plants and decorations must leave them free.
struct Ground {
    std::vector<std::vector<Point>> roads;
    std::vector<Point> towers;
    std::vector<Rect> spots; ///< flat decorations, such as a pond

    double laneWidth() const;
    double toRoad(Point at) const;
    double toTower(Point at) const; ///< returns the distance to the nearest tower
    bool isOnSpot(Point at) const;
};

/// The position and size of a land's landmark.
struct Landmark {
    Point foot;
    double size = 0;

    // The zone reaches 60 below the foot, because plants grow upwards from their own foot and
    // would cover the landmark from there. With size 200 and foot (600, 400), it spans x from 470
    // to 730 and y from 180 to 460.
    bool hides(Point plant) const
    {
        return std::abs(plant.x - foot.x) < size * 0.5 + 30 && plant.y > foot.y - size * 1.1 && plant.y < foot.y + 60;
    }
};

/// Returns the corners of a route. Between two corners, the route goes right, left, down or up.
std::vector<Point> cornersOf(pugi::xml_node route)
{
    Point at{double(Record(route)["start_x"]), double(Record(route)["start_y"])};
    std::vector<Point> corners{at};
    for (const auto point : route.child("point_list").children("point")) {
        // Directions 1 and 2 change x, 3 and 4 change y, and odd ones add. From (100, 200),
        // direction 1 with distance 300 leads to (400, 200), then direction 4 with distance 50 to
        // (400, 150).
        const int direction = Record(point)["direction"], distance = Record(point)["distance"];
        (direction < 3 ? at.x : at.y) += direction % 2 ? distance : -distance;
        corners.push_back(at);
    }
    return corners;
}

// Measures to the nearest place on the segment, not on the endless line. For the point (130, 40)
// and a segment from (0, 0) to (100, 0), `along` is 1.3, is limited to 1, and the result is 50.
// `length` is the squared length; the test for 0 prevents a division by zero when both ends are
// equal.
double distance(Point at, Point from, Point to)
{
    const double length = std::pow(to.x - from.x, 2) + std::pow(to.y - from.y, 2);
    const double along =
        length == 0
            ? 0
            : std::clamp(((at.x - from.x) * (to.x - from.x) + (at.y - from.y) * (to.y - from.y)) / length, 0.0, 1.0);
    return std::hypot(from.x + along * (to.x - from.x) - at.x, from.y + along * (to.y - from.y) - at.y);
}

/// Returns the width of each road. Two roads side by side are narrower, so that they look like one road of the usual
/// width.
double Ground::laneWidth() const
{
    constexpr double road_width = 91;

    if (roads.size() != 2) return road_width;
    // Compares with both ends of the second road, since it may run in the opposite direction.
    // Roads 30 apart become 61 wide, and together cover 30 + 61 = 91.
    const Point start = roads[0].front();
    double apart = road_width;
    for (const Point& end : {roads[1].front(), roads[1].back()})
        apart = std::min(apart, std::hypot(start.x - end.x, start.y - end.y));
    return apart < road_width / 2 ? road_width - apart : road_width;
}

double Ground::toRoad(Point at) const
{
    // Without any road segment the result stays huge, so the whole map counts as free.
    double nearest = 1e9;
    for (const auto& road : roads)
        for (std::size_t i = 1; i < road.size(); ++i) nearest = std::min(nearest, distance(at, road[i - 1], road[i]));
    return nearest - laneWidth() / 2;
}

double Ground::toTower(Point at) const
{
    // A tower rises from its foot, so the distance is taken to a vertical line of this height, not
    // to a point.
    constexpr double half_width = 56, height = 110;
    double nearest = 1e9;
    for (const Point& tower : towers) nearest = std::min(nearest, distance(at, {tower.x, tower.y - height}, tower));
    return nearest - half_width;
}

bool Ground::isOnSpot(Point at) const
{
    return std::ranges::any_of(spots, [&](const Rect& spot) { return spot.contains(at); });
}

/// Finds the place where the landmark can be largest. Of several such places, chooses the one with the most free space
/// around it. The town's buttons must not cover the landmark.
Landmark landmarkOn(const Ground& ground)
{
    constexpr double largest = 220, smallest = 80, step = 12;
    constexpr Rect covered[] = {{0, 0, wide, 112}, {0, 576, wide, 144}, {0, 180, 112, 408}, {1176, 0, 104, 360}};
    // Points around the landmark's shape, relative to its foot and in units of its size. Only
    // these are tested against roads and towers.
    constexpr Point outline[] = {{-0.5, 0},    {0, 0.06},     {0.5, 0},   {-0.5, -0.45},
                                 {0.5, -0.45}, {-0.3, -0.85}, {0, -1.05}, {0.3, -0.85}};

    Landmark found;
    // Tries sizes from large to small and stops after the first size that fits anywhere. If even
    // 80 doesn't fit, the size stays 0, which means that there is no landmark.
    for (double size = largest; size >= smallest && found.size == 0; size -= 10) {
        double most = 3;
        for (double y = size; y < high; y += step)
            for (double x = size / 2; x <= wide - size / 2; x += step) {
                const Rect place{x - size / 2, y - size, size, size};
                if (std::any_of(std::begin(covered), std::end(covered),
                                [&](const Rect& part) { return !part.cut(place).empty(); }))
                    continue;
                double room = 1e9;
                for (const Point& part : outline) {
                    const Point at{x + part.x * size, y + part.y * size};
                    room = std::min({room, ground.toRoad(at), ground.toTower(at)});
                }
                // `most` starts at 3, so a place needs more than 3 pixels of room. Of equal
                // places, the first one stays.
                if (room > most) most = room, found = {{x, y}, size};
            }
    }
    return found;
}

/// Chooses up to three free places for flat decorations of this size.
std::vector<Rect> spotsOn(const Ground& ground, const Landmark& landmark, Point size, std::mt19937& random)
{
    constexpr int tries = 400;
    constexpr std::size_t most = 3;
    constexpr double room = 12;

    std::vector<Rect> spots;
    for (int i = 0; i < tries && spots.size() < most; ++i) {
        // The size must be smaller than the map, or the divisor would be 0. Braces evaluate from
        // left to right, so x gets its random number before y with every compiler.
        const Rect spot{double(random() % unsigned(wide - size.x)), double(random() % unsigned(high - size.y)), size.x,
                        size.y};
        bool is_free = std::ranges::none_of(spots, [&](const Rect& other) { return !other.cut(spot).empty(); });
        // Tests the corners, the middles of the edges and the centre. If the tries run out, fewer
        // than three places are returned.
        for (const double right : {0.0, 0.5, 1.0})
            for (const double down : {0.0, 0.5, 1.0}) {
                const Point at{spot.x + right * size.x, spot.y + down * size.y};
                is_free &= ground.toRoad(at) > room && ground.toTower(at) > room && !landmark.hides(at);
            }
        if (is_free) spots.push_back(spot);
    }
    return spots;
}

/// Joins all roads to one path, so that the parts where roads overlap are painted only once.
std::string pathOf(const std::vector<std::vector<Point>>& roads)
{
    std::string path;
    char command[64];
    for (const auto& corners : roads)
        for (const Point& corner : corners) {
            // Compares addresses, not coordinates, so that a road returning to its start doesn't
            // begin a new subpath there.
            std::snprintf(command, sizeof command, "%c%g %g ", &corner == &corners.front() ? 'M' : 'L', corner.x,
                          corner.y);
            path += command;
        }
    return path;
}

std::string use(const std::string& look, Point foot, double width, double height, const std::string& line = "ink")
{
    char layer[200];
    // `at` is the top left corner, while callers pass the middle of the bottom edge: foot (640,
    // 360) with size 108 by 58 gives "586 302". The element must fit into 199 characters, because
    // snprintf cuts off the rest.
    std::snprintf(layer, sizeof layer, "<use look=\"%s\" at=\"%g %g\" size=\"%g %g\" colors=\"ink:%s\"/>", look.c_str(),
                  foot.x - width / 2, foot.y - height, width, height, line.c_str());
    return layer;
}

/// Adds groves, with the highest plants in the middle. Roads and towers stay free.
void plant(const Ground& ground, const Landmark& landmark, std::mt19937& random,
           const std::function<void(Point foot, int kind, double size)>& add)
{
    const auto upTo = [&](int end) { return double(random() % unsigned(end)); };
    for (double row = 40; row < high + 80; row += 150)
        for (double column = upTo(120); column < wide + 60; column += 150 + upTo(90)) {
            const Point middle{column, row + upTo(90)};
            // Of the free places, 65 in 100 get a grove. The random number is drawn only if the
            // place is free.
            if (std::min(ground.toRoad(middle), ground.toTower(middle)) < 24 || upTo(100) > 64) continue;
            const double radius = 50 + upTo(60);
            const int kind = int(random() % 3);
            std::vector<Point> grown;
            for (int tries = 0; tries < 20; ++tries) {
                // The square root spreads the plants evenly over the ellipse; without it they
                // would crowd in the middle.
                const double away = std::sqrt(upTo(1000) / 1000), angle = upTo(628) / 100;
                const Point at{middle.x + away * radius * 1.5 * std::cos(angle),
                               middle.y + away * radius * 0.8 * std::sin(angle)};
                // Vertical gaps count 1.6 times, so plants may stand about 26 apart vertically but
                // need 42 horizontally.
                const bool crowded = std::any_of(grown.begin(), grown.end(), [&](Point other) {
                    return std::hypot(at.x - other.x, 1.6 * (at.y - other.y)) < 42;
                });
                if (crowded || landmark.hides(at) || ground.isOnSpot(at) || ground.toRoad(at) < 22 ||
                    ground.toTower({at.x, at.y - 24}) < 26)
                    continue;
                grown.push_back(at);
                // Drawn before the call, because x86 and ARM evaluate its arguments in different orders.
                const double size = 74 - 28 * away + upTo(8);
                // The inner part of a grove has a single kind of plant, the rim a mixture.
                add(at, away < 0.7 ? kind : int(random() % 3), size);
            }
        }
}

/// Draws ruts, slabs or footprints on the roads.
std::string traces(const Ground& ground, const std::string& land, std::mt19937& random)
{
    constexpr double margin = 36;
    std::string drawing;
    for (const auto& road : ground.roads)
        for (std::size_t i = 1; i < road.size(); ++i) {
            const Point from = road[i - 1], way{road[i].x - from.x, road[i].y - from.y};
            const double length = std::hypot(way.x, way.y);
            // Segments of up to 72 pixels get no traces, which also keeps a length of 0 away from
            // the divisions below.
            for (double at = margin; at < length - margin; at += 90 + double(random() % 90)) {
                // `aside` shifts the trace at right angles to the road by -28 to 27 pixels. It is
                // divided by the length because it is multiplied by `way`, which is that long.
                const double along = at / length, aside = (double(random() % 56) - 28) / length;
                const Point place{from.x + along * way.x - aside * way.y, from.y + along * way.y + aside * way.x};
                drawing += use("land/" + land + "-trace", {place.x, place.y + 12}, 48, 24, land + "-edge");
            }
        }
    return drawing;
}

} // namespace

std::string drawMap(const Record& map)
{
    // The land is everything after the first hyphen: "a-b-c" gives "b-c". Without a hyphen, npos +
    // 1 is 0 and the whole name is used.
    const std::string name = map["image"].text(), land = name.substr(name.find('-') + 1);
    Ground ground;
    for (const auto route : map.node().child("route_list").children("route")) ground.roads.push_back(cornersOf(route));
    for (const auto tower : map.node().child("tower_list").children("tower"))
        ground.towers.push_back({double(Record(tower)["x"]), double(Record(tower)["y"])});

    std::string drawing = "<use look=\"land/" + land + "\" size=\"1280 720\"/>";
    const double road_width = ground.laneWidth();
    const auto pave = [&, road = pathOf(ground.roads)](const std::string& color, double width) {
        drawing += "<path d=\"" + road + "\" line=\"" + color + "\" width=\"" + std::to_string(width) + "\"/>";
    };
    // Each layer covers the middle of the wider one before, which leaves a rim of 3.5 pixels in
    // the edge colour and 5 more outside it.
    pave(land + "-line/22", road_width + 17);
    pave(land + "-edge", road_width + 7);
    pave(land + "-road", road_width);
    // Seeded with the name, so that repeated drawings of a map look the same. std::hash promises
    // equal values only within one run of the program.
    std::mt19937 random(unsigned(std::hash<std::string>()(name)));
    drawing += traces(ground, land, random);

    std::multimap<double, std::string> standing; ///< sorted by y position, to draw nearer objects in front
    for (const Point& tower : ground.towers) drawing += use("land/place", {tower.x, tower.y + 26}, 108, 58);
    const Landmark landmark = landmarkOn(ground);
    if (landmark.size > 0)
        standing.emplace(landmark.foot.y,
                         use("landmark/" + land, {landmark.foot.x, landmark.foot.y + landmark.size / 14}, landmark.size,
                             landmark.size * 1.1, land + "-line"));
    if (const std::string spot = "land/" + land + "-spot"; Theme::has(spot)) {
        const Point size = Theme::size(spot);
        ground.spots = spotsOn(ground, landmark, size, random);
        for (const Rect& place : ground.spots)
            drawing += use(spot, {place.x + size.x / 2, place.y + size.y}, size.x, size.y);
    }
    plant(ground, landmark, random, [&](Point foot, int kind, double size) {
        standing.emplace(foot.y,
                         use("land/" + land + "-" + std::to_string(kind), foot, size, size * 1.4, land + "-line"));
    });
    // Entries with equal y keep their order of insertion, so the landmark comes before a plant at
    // the same height.
    for (const auto& [depth, drawn] : standing) drawing += drawn;
    if (const std::string front = "land/" + land + "-front"; Theme::has(front))
        drawing += "<use look=\"" + front + "\"/>";
    return drawing;
}

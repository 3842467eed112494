/*
 * Builds each route from a list of directions and distances as straight legs, where a leg keeps
 * its start, its unit step and the path length at which it begins, which is what `Route::at()`
 * needs to find a point.
 */
#include "Field.h"

#include "Models.h"

namespace defence {

namespace {

constexpr double far = 3000; ///< limit for the coordinates of routes, which may begin and end outside the screen

} // namespace

Route::Route(const Element& route)
{
    constexpr Point steps[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}}; // right, left, down, up
    const auto near = [](double x, double y) { return Point{within(x, -far, far), within(y, -far, far)}; };
    Point at = near(route.real("start_x"), route.real("start_y"));
    for (const Element& point : route.child("point_list").children("point")) {
        const int direction = point.integer("direction");
        if (direction < 1 || direction > 4) continue;
        const Point step = steps[direction - 1];
        const double wanted = within(point.integer("distance"), 0, 2 * far);
        const Point end = near(at.x + step.x * wanted, at.y + step.y * wanted);
        // Measures the leg after clamping, along the one axis that it follows: from x = 2900, 500
        // pixels to the right end at 3000, so the leg counts 100.
        const double distance = std::abs(end.x - at.x) + std::abs(end.y - at.y);
        if (distance <= 0) continue;
        legs_.push_back({at, step, length_});
        at = end;
        length_ += distance;
    }
}

std::vector<Point> Route::corners() const
{
    std::vector<Point> all;
    for (const Leg& leg : legs_) all.push_back(leg.from);
    all.push_back(at(length_));
    return all;
}

Field::Field(const Element& map)
{
    for (const Element& tower : map.child("tower_list").children("tower"))
        places[tower.integer("idx")] = {within(tower.real("x"), -far, far), within(tower.real("y"), -far, far)};
    // `Route::at()` needs at least one leg, so routes without length are dropped. Of routes with
    // the same number, the first stays.
    for (const Element& element : map.child("route_list").children("route"))
        if (const Route route(element); route.length() > 0) routes.emplace(element.integer("idx"), route);
}

} // namespace defence

#include "Field.h"

namespace defence {

Route::Route(const Element& route)
{
    constexpr Point steps[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}}; // right, left, down, up
    Point at{route.real("start_x"), route.real("start_y")};
    for (const Element& point : route.child("point_list").children("point")) {
        const int direction = point.integer("direction"), distance = point.integer("distance");
        if (direction < 1 || direction > 4 || distance <= 0) continue;
        const Point step = steps[direction - 1];
        legs_.push_back({at, step, length_});
        at = {at.x + step.x * distance, at.y + step.y * distance};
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
        places[tower.integer("idx")] = {tower.real("x"), tower.real("y")};
    for (const Element& element : map.child("route_list").children("route"))
        if (const Route route(element); route.length() > 0) routes.emplace(element.integer("idx"), route);
}

} // namespace defence

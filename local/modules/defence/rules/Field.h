#pragma once

#include <map>
#include <vector>

#include "lib/Xml.h"
#include "platform/Geometry.h"

namespace defence {

/// The path of an enemy, from its entrance to its exit.
class Route {
public:
    explicit Route(const Element& route);

    double length() const { return length_; }
    /// Returns the point of the path that is `way` pixels from the entrance.
    Point at(double way) const
    {
        auto leg = legs_.end() - 1;
        while (leg != legs_.begin() && way < leg->begins) --leg;
        return {leg->from.x + leg->step.x * (way - leg->begins), leg->from.y + leg->step.y * (way - leg->begins)};
    }

    std::vector<Point> corners() const;

private:
    struct Leg {
        Point from, step;
        double begins;
    };

    std::vector<Leg> legs_;
    double length_ = 0;
};

/// The map of a battle: the places of the towers and the routes of the enemies, by their numbers.
struct Field {
    explicit Field(const Element& map);

    std::map<int, Point> places;
    std::map<int, Route> routes;
};

} // namespace defence

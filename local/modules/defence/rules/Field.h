#pragma once

#include <map>
#include <vector>

#include "lib/Xml.h"
#include "platform/Geometry.h"

namespace defence {

/// The way of an enemy, from where it appears to where it leaves.
class Route {
public:
    explicit Route(const Element& route);

    double length() const { return length_; }
    /// The place after so many pixels.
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

/// Where a battle is fought: the places of its towers and the routes of its enemies, by their numbers.
struct Field {
    explicit Field(const Element& map);

    std::map<int, Point> places;
    std::map<int, Route> routes;
};

} // namespace defence

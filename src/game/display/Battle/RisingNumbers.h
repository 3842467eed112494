#pragma once

#include <string>
#include <vector>

#include "platform/Container.h"
#include "platform/TextField.h"

/// Numbers that rise from the point of a hit and fade. Numbers that would overlap others are left out.
class RisingNumbers : public Container {
public:
    void clear();
    void frame(); ///< moves the numbers; must be called in each frame

    /// Shows a number that rises from the point, unless another number is in the way or too many are visible.
    void rise(double number, Point from, const std::string& look = "blow");

private:
    bool hasRoom(Point from) const;

    struct Risen {
        TextField* text;
        int age;
    };

    std::vector<Risen> risen_;
};

#pragma once

#include <string>
#include <vector>

#include "platform/Container.h"
#include "platform/TextField.h"

/// Numbers that rise from where a blow has struck, and fade. Those that could not be read are left out.
class RisingNumbers : public Container {
public:
    void clear();
    void frame(); ///< moves them on

    /// Rises from the point, unless another number is in the way.
    void rise(double number, Point from, const std::string& look = "blow");

private:
    bool hasRoom(Point from) const;

    struct Risen {
        TextField* text;
        int age;
    };

    std::vector<Risen> risen_;
};

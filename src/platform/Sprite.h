#pragma once

#include <memory>
#include <string>

#include "platform/Canvas.h"

/// Where sprites are shown: a canvas, and the transform from the sprites' coordinates to those of the stage.
struct Brush {
    Canvas& canvas;
    const Transform& to_stage;
    double alpha;
};

/// A picture that can be shown at many places, each time with another size and angle.
class Sprite {
public:
    struct Pose {
        double wide = 1, high = 1; ///< scales of width and height; a negative `wide` mirrors the sprite
        double turn = 0;           ///< clockwise, in degrees
        double alpha = 1;
    };

    /// `look` is the name of a drawing in the theme. Without `size`, the sprite has the drawing's size. `show()` places
    /// the point `foot` of the sprite at the given position: {0.5, 0.5} is the centre of the sprite, and {0.5, 1} is
    /// the middle of its lower edge.
    explicit Sprite(std::string look, Point size = {}, Point foot = {0.5, 0.5});
    Sprite(std::shared_ptr<Picture> picture, Point size, Point foot = {0.5, 0.5});

    void show(const Brush& brush, Point at) const { show(brush, at, Pose()); }
    void show(const Brush& brush, Point at, const Pose& pose) const;

    /// Shows the sprite as a line between two points, in its original thickness.
    void stretch(const Brush& brush, Point from, Point to, double alpha) const;

    Point size() const { return size_; }

private:
    std::string look_;
    Point size_, foot_;
    mutable std::shared_ptr<Picture> picture_;
    mutable double picture_scale_ = 0;
};

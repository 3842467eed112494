#pragma once

#include <memory>
#include <string>

#include "platform/Canvas.h"

/// Where sprites are shown: a canvas, and the way from their coordinates to it.
struct Brush {
    Canvas& canvas;
    const Transform& to_stage;
    double alpha;
};

/// A drawing of the theme, or a picture, that is shown often: at many places, stretched and turned.
class Sprite {
public:
    struct Pose {
        double wide = 1, high = 1; ///< wide below 0 mirrors it
        double turn = 0;           ///< clockwise, in degrees
        double alpha = 1;
    };

    /// As large as its drawing, or as `size` says. `foot` is the share of it that lies where it is shown: the middle,
    /// or the middle of its lower edge.
    explicit Sprite(std::string look, Point size = {}, Point foot = {0.5, 0.5});
    Sprite(std::shared_ptr<Picture> picture, Point size, Point foot = {0.5, 0.5});

    void show(const Brush& brush, Point at) const { show(brush, at, Pose()); }
    void show(const Brush& brush, Point at, const Pose& pose) const;

    /// Lies from one point to the other, as thick as it was drawn.
    void stretch(const Brush& brush, Point from, Point to, double alpha) const;

    Point size() const { return size_; }

private:
    std::string look_;
    Point size_, foot_;
    mutable std::shared_ptr<Picture> picture_;
    mutable double picture_scale_ = 0;
};

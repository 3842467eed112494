#pragma once

#include <map>
#include <utility>

#include "platform/Canvas.h"
#include "platform/DisplayObject.h"

/// A drawing of the theme in a given size.
class Panel : public DisplayObject {
public:
    /// `colors` replaces colours of the drawing: "main:#ff0000" shows red instead of the colour called `main`.
    Panel(std::string look, double width, double height, std::string colors = "")
        : look_(std::move(look)), colors_(std::move(colors)), width_(width), height_(height)
    {
    }

    const std::string& look() const { return look_; }
    void setLook(const std::string& look);

    /// Draws the panel again in a new size. setWidth() and setHeight() stretch the old drawing instead.
    void resize(double width, double height);

    Rect bounds() const override { return {0, 0, width_, height_}; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;
    bool isDrawing() const override { return true; }

private:
    std::string look_, colors_;
    double width_, height_;
    /// The pictures that make up the panel: a single one, unless the panel is larger than the screen.
    std::map<std::pair<int, int>, std::shared_ptr<Picture>> parts_;
    double parts_scale_ = 0;
};

/// An invisible rectangle that takes presses or serves as a mask.
class Area : public DisplayObject {
public:
    Area(double width, double height) : size_{0, 0, width, height} {}

    void resize(const Rect& size) { size_ = size; }

    Rect bounds() const override { return size_; }
    void draw(Canvas&, const Transform&, double) override {}
    bool isDrawing() const override { return true; }

private:
    Rect size_;
};

/// A picture from a file or a server. If `room` is set, the picture is scaled to fit it, and centred.
class Bitmap : public DisplayObject {
public:
    const std::shared_ptr<Picture>& picture() const { return picture_; }
    void setPicture(std::shared_ptr<Picture> picture);

    /// Returns a number that changes with each new picture. A loader compares the numbers before and after loading: if
    /// they differ, another picture was set in the meantime.
    int version() const { return version_; }

    Point room; ///< width and height of the space for the picture; 0, 0 if the picture isn't scaled

    Rect bounds() const override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;
    bool isDrawing() const override { return true; }

private:
    Rect place() const; ///< area of the picture, in own coordinates

    std::shared_ptr<Picture> picture_;
    int version_ = 0;
};

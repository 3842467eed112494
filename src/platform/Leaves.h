#pragma once

#include <map>
#include <utility>

#include "platform/Canvas.h"
#include "platform/DisplayObject.h"

/// A drawing of the theme at some size.
class Panel : public DisplayObject {
public:
    /// The colours, "main:#112233 deep:ink", are for drawings that take them.
    Panel(std::string look, double width, double height, std::string colors = "")
        : look_(std::move(look)), colors_(std::move(colors)), width_(width), height_(height)
    {
    }

    const std::string& look() const { return look_; }
    void setLook(const std::string& look);

    /// Draws it anew at the size, where setWidth and setHeight stretch it.
    void resize(double width, double height);

    Rect bounds() const override { return {0, 0, width_, height_}; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;
    bool isDrawing() const override { return true; }

private:
    std::string look_, colors_;
    double width_, height_;
    std::map<std::pair<int, int>, std::shared_ptr<Picture>> parts_; ///< one, unless it is larger than the screen
    double parts_scale_ = 0;
};

/// A rectangle that shows nothing: it takes presses, or is a mask.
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

/// A picture made of pixels, as they come from files and servers. In a room of its own it is scaled to fit, and stands
/// in the middle.
class Bitmap : public DisplayObject {
public:
    const std::shared_ptr<Picture>& picture() const { return picture_; }
    void setPicture(std::shared_ptr<Picture> picture);

    /// What it is to show next has a number: a picture that comes late, for an earlier one, is told by it.
    int wish() const { return wish_; }

    Point room; ///< 0, 0: as large as the picture

    Rect bounds() const override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;
    bool isDrawing() const override { return true; }

private:
    Rect place() const; ///< of the picture

    std::shared_ptr<Picture> picture_;
    int wish_ = 0;
};

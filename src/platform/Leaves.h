#pragma once

#include "platform/Canvas.h"
#include "platform/DisplayObject.h"
#include "platform/Theme.h"

/// A drawing of the theme at some size.
class Panel : public DisplayObject {
public:
    Panel(std::string look, double width, double height) : look_(std::move(look)), width_(width), height_(height) {}

    const std::string& look() const { return look_; }
    void setLook(const std::string& look);

    /// Draws it anew at the size, where setWidth and setHeight stretch it.
    void resize(double width, double height);

    Rect bounds() const override { return {0, 0, width_, height_}; }
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;
    bool isDrawing() const override { return true; }

private:
    std::string look_;
    double width_, height_;
    std::shared_ptr<Picture> picture_;
    double picture_scale_ = 0;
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

/// A picture made of pixels, as they come from files and servers.
class Bitmap : public DisplayObject {
public:
    const std::shared_ptr<Picture>& picture() const { return picture_; }
    void setPicture(std::shared_ptr<Picture> picture) { picture_ = std::move(picture); }

    Rect bounds() const override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;
    bool isDrawing() const override { return true; }

private:
    std::shared_ptr<Picture> picture_;
};

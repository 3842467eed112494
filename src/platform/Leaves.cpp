/*
 * Draws theme panels and loaded pictures. A panel keeps its rendered parts until its look, size or
 * scale changes; `draw` then renders the visible ones again. A bitmap computes its place from
 * `room` each time.
 */
#include "platform/Leaves.h"

#include "platform/Stage.h"
#include "platform/Theme.h"
#include "platform/sharpness.h"

void Panel::setLook(const std::string& look)
{
    if (look == look_) return;
    look_ = look;
    parts_.clear();
}

void Panel::resize(double width, double height)
{
    if (width == width_ && height == height_) return;
    width_ = width;
    height_ = height;
    parts_.clear();
}

void Panel::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    constexpr double side = 800;

    // A panel larger than the screen is divided into parts. A part is drawn when it becomes visible. The edges of the
    // parts lie on whole pixels.
    const bool is_large = width_ > Stage::width || height_ > Stage::height;
    const double scale = is_large ? canvas.scale() : sharpness(canvas, to_stage);
    if (parts_scale_ != scale) parts_.clear();
    parts_scale_ = scale;
    // Rounds the part down to whole pixels: at a scale of 1.333, 800 becomes 1066 pixels, or about
    // 799.7 units. For a small panel, the longer side is the step, so the loops run once.
    const double step = is_large ? std::floor(side * parts_scale_) / parts_scale_ : std::max(width_, height_);
    const Rect seen = is_large ? to_stage.inverse().around(canvas.clipped()).cut(bounds()) : bounds();
    if (seen.empty()) return;
    for (int row = int(seen.y / step); row * step < seen.bottom(); ++row)
        for (int column = int(seen.x / step); column * step < seen.right(); ++column) {
            const Rect place = Rect{column * step, row * step, step, step}.cut(bounds());
            std::shared_ptr<Picture>& part = parts_[{row, column}];
            // A picture can be lost after it was drawn, so a stored part is checked before use.
            if (!part || part->lost())
                part = Theme::picture(look_, width_, height_, parts_scale_, colors_, is_large ? place : Rect());
            canvas.show(part, place, to_stage, alpha);
        }
}

void Bitmap::setPicture(std::shared_ptr<Picture> picture)
{
    picture_ = std::move(picture);
    ++version_;
}

Rect Bitmap::place() const
{
    if (!picture_) return {};
    const double width = picture_->width(), height = picture_->height();
    if (room == Point{}) return {0, 0, width, height};
    // The smaller ratio keeps the whole picture visible: 200 by 50 in a room of 100 by 100 is
    // halved and placed at 0, 37.5.
    const double scale = std::min(room.x / width, room.y / height);
    return {(room.x - width * scale) / 2, (room.y - height * scale) / 2, width * scale, height * scale};
}

Rect Bitmap::bounds() const
{
    return room == Point{} ? place() : Rect{0, 0, room.x, room.y};
}

void Bitmap::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    if (picture_) canvas.show(picture_, place(), to_stage, alpha);
}

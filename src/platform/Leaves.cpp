#include "platform/Leaves.h"

void Panel::setLook(const std::string& look)
{
    if (look == look_) return;
    look_ = look;
    picture_.reset();
}

void Panel::setColors(const std::string& colors)
{
    if (colors == colors_) return;
    colors_ = colors;
    picture_.reset();
}

void Panel::resize(double width, double height)
{
    if (width == width_ && height == height_) return;
    width_ = width;
    height_ = height;
    picture_.reset();
}

void Panel::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    if (!picture_ || picture_->lost() || picture_scale_ != canvas.scale()) {
        picture_scale_ = canvas.scale();
        picture_ = Theme::picture(look_, width_, height_, picture_scale_, colors_);
    }
    canvas.show(picture_, bounds(), to_stage, alpha);
}

void Bitmap::setPicture(std::shared_ptr<Picture> picture)
{
    picture_ = std::move(picture);
    ++wish_;
}

Rect Bitmap::place() const
{
    if (!picture_) return {};
    const double width = picture_->width(), height = picture_->height();
    if (room == Point{}) return {0, 0, width, height};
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

#include "platform/Leaves.h"

void Panel::setLook(const std::string& look)
{
    if (look == look_) return;
    look_ = look;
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
        picture_ = Theme::picture(look_, width_, height_, picture_scale_);
    }
    canvas.show(picture_, bounds(), to_stage, alpha);
}

Rect Bitmap::bounds() const
{
    if (!picture_) return {};
    return {0, 0, picture_->width(), picture_->height()};
}

void Bitmap::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    if (picture_) canvas.show(picture_, bounds(), to_stage, alpha);
}

/*
 * Draws a picture scaled and turned around its foot, and fetches a theme drawing's picture only
 * when it is shown.
 */
#include "platform/Sprite.h"

#include <cmath>

#include "platform/Theme.h"

Sprite::Sprite(std::string look, Point size, Point foot)
    : look_(std::move(look)), size_(size == Point{} ? Theme::size(look_) : size), foot_(foot)
{
}

Sprite::Sprite(std::shared_ptr<Picture> picture, Point size, Point foot)
    : size_(size), foot_(foot), picture_(std::move(picture))
{
}

void Sprite::show(const Brush& brush, Point at, const Pose& pose) const
{
    // A sprite built from a picture has no look, so it keeps that picture at any scale.
    if (!look_.empty() && (!picture_ || picture_->lost() || picture_scale_ != brush.canvas.scale())) {
        picture_scale_ = brush.canvas.scale();
        picture_ = Theme::picture(look_, size_.x, size_.y, picture_scale_);
    }
    const double angle = pose.turn * M_PI / 180, cosine = std::cos(angle), sine = std::sin(angle);
    const Transform placed{cosine * pose.wide, sine * pose.wide, -sine * pose.high, cosine * pose.high, at.x, at.y};
    // The foot lies at the origin, so scaling and turning leave it at `at`.
    brush.canvas.show(picture_, {-foot_.x * size_.x, -foot_.y * size_.y, size_.x, size_.y}, brush.to_stage.of(placed),
                      brush.alpha * pose.alpha);
}

void Sprite::stretch(const Brush& brush, Point from, Point to, double alpha) const
{
    const double x = to.x - from.x, y = to.y - from.y;
    // The midpoint suits only a centred foot. From {0, 0} to {30, 40}, a sprite 10 wide gets
    // `wide` = 5; coinciding points still give a length of 1.
    show(brush, {(from.x + to.x) / 2, (from.y + to.y) / 2},
         {std::max(1.0, std::hypot(x, y)) / size_.x, 1, std::atan2(y, x) * 180 / M_PI, alpha});
}

#pragma once

#include <algorithm>
#include <deque>

#include "platform/Animation.h"
#include "platform/Clip.h"
#include "platform/Leaves.h"

/// A window onto content that is longer than itself. The player drags it, flings it on, turns the wheel over it or
/// moves the bar; a touch stops it, and a way that moved it is no tap on what lies there. In art:
///
///     <scroll name="story" at="40 60" size="400 300" bar="scroll">
///       <text name="text_story" size="370 40" look="paper" grows="yes"/>
///     </scroll>
///
/// The bar stands inside the size, at the far edge, while there is something to move. Its drawings are the theme's
/// "scroll-bar" and "scroll-track". Without one a thin thumb shows while the content moves. across="yes" moves it to
/// the sides.
class Scroll : public Clip {
public:
    explicit Scroll(const ArtNode& art, bool bounces = false);
    ~Scroll() override { glide_.stop(); }

    double position() const { return across_ ? -content_->x : -content_->y; } ///< how far it has been moved
    void scrollTo(double position);                                           ///< held within the content
    void toTop() { scrollTo(0); }
    double end() const; ///< the furthest position; 0 when all is in sight

    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

protected:
    virtual double length() const; ///< of the content
    virtual void moved() {}

    void settle(); ///< after the content has changed
    void glide(double to, double seconds);
    double along(Point point) const { return across_ ? point.x : point.y; }
    double window() const { return across_ ? declared->width : declared->height; }
    bool isPressed() const { return pressed_; }

    const bool across_;
    const bool bounces_; ///< it gives way at its ends, and comes back
    const std::shared_ptr<Container> content_ = std::make_shared<Container>();

private:
    void place(double position);
    double within(double position) const { return std::clamp(position, 0.0, end()); }
    void press();
    void move();
    void release();
    void wheel(double lines);
    void makeBar(const std::string& look);
    void showBar();
    double pointer() const;

    std::shared_ptr<Panel> track_, thumb_;
    Animation glide_;
    double aim_ = 0; ///< where the glide ends
    bool pressed_ = false, drags_ = false, drags_bar_ = false;
    double pressed_at_ = 0, began_at_ = 0;        ///< the pointer and the position when the drag began
    std::deque<std::pair<double, double>> trail_; ///< when the pointer was where
    Listening moves_, releases_;
};

#pragma once

#include <algorithm>
#include <deque>

#include "platform/Animation.h"
#include "platform/Clip.h"
#include "platform/Leaves.h"

/// A window onto content that is longer than the window. The player can drag or fling the content, turn the wheel, or
/// move the bar; a press stops the movement. A press that has moved the content isn't a tap. In a layout file:
///
///     <scroll name="story" at="40 60" size="400 300" bar="scroll">
///       <text name="text_story" size="370 40" look="paper" grows="yes"/>
///     </scroll>
///
/// bar="scroll" adds a bar with the theme's drawings "scroll-bar" and "scroll-track" along the right edge, or along the
/// lower edge if across="yes" makes the content scroll horizontally. The bar is visible while there is something to
/// scroll. Without a bar, a thin thumb is visible during movements.
class Scroll : public Clip {
public:
    explicit Scroll(const ArtNode& art, bool bounces = false);
    ~Scroll() override { glide_.stop(); }

    double position() const { return across_ ? -content_->x : -content_->y; } ///< distance from the start
    void scrollTo(double position); ///< moves the content, but not beyond its ends
    void toTop() { scrollTo(0); }
    double end() const; ///< returns the greatest position; 0 if everything is visible

    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;

protected:
    virtual double length() const; ///< length of the content
    virtual void moved() {}

    void settle(); ///< corrects the position after the content has changed
    void glide(double to, double seconds);
    double along(Point point) const { return across_ ? point.x : point.y; }
    double window() const { return across_ ? declared->width : declared->height; }
    bool isPressed() const { return pressed_; }

    const bool across_;
    const bool bounces_; ///< whether content can be dragged beyond its ends, and springs back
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
    double aim_ = 0; ///< the position where the glide ends
    bool pressed_ = false, drags_ = false, drags_bar_ = false;
    double pressed_at_ = 0, began_at_ = 0;        ///< positions of the pointer and the content when the drag began
    std::deque<std::pair<double, double>> trail_; ///< recent times and positions of the pointer
    Listening moves_, releases_;
};

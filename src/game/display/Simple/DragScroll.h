#pragma once

#include <functional>

#include "platform/Animation.h"
#include "platform/Container.h"

/// Follows drags that begin on an object, even if the pointer leaves the object.
class DragScroll {
public:
    DragScroll() = default;
    DragScroll(const DragScroll&) = delete;
    DragScroll& operator=(const DragScroll&) = delete;
    virtual ~DragScroll() = default;

    /// Calls the three functions below when the player drags `touched`. A screen can also call these functions itself.
    void follow(DisplayObject& touched);

    virtual void OnMouseDown() = 0;
    virtual void OnMouseMove() {}
    virtual void OnMouseUp() = 0;

protected:
    /// Returns whether the pointer has moved too little for a drag.
    static bool isTap(double distance);
    /// Prevents a tap on the objects under the pointer if `distance` is long enough for a drag.
    static void suppressTap(double distance);

private:
    Listening presses_, moves_, releases_;
};

/// Scrolls content that is larger than the screen, along one axis. After the release, the content glides on, but stops
/// when its edge reaches the edge of the screen. The world map uses a `MapScroll` for each axis.
class MapScroll : public DragScroll {
public:
    ~MapScroll() override { glide_.stop(); }

    void Create(DisplayObject& content, std::function<void()> when_tapped = {});
    void Destroy();

    void OnMouseDown() override;
    void OnMouseMove() override;
    void OnMouseUp() override;

protected:
    enum class Axis { X, Y };
    explicit MapScroll(Axis axis) : axis_(axis) {}
    void setPosition(double position);

private:
    double& position() const { return axis_ == Axis::X ? content_->x : content_->y; }
    double pointer() const;
    double edge() const; ///< returns the lowest `position()`, which shows the end of the content
    void glide(double to, double seconds, Ease ease);

    const Axis axis_;
    DisplayObject* content_ = nullptr;
    std::function<void()> when_tapped_;
    bool pressed_ = false;
    double origin_ = 0, press_ = 0;
    int mTick = 0; ///< frames in which this drag has moved the content
    double counted_at_ = 0;
    Animation glide_;
};

class CDrovDragScrollX : public MapScroll {
public:
    CDrovDragScrollX() : MapScroll(Axis::X) {}
    void setPosX(double x) { setPosition(x); }
};

class CDrovDragScrollY : public MapScroll {
public:
    CDrovDragScrollY() : MapScroll(Axis::Y) {}
    void setPosY(double y) { setPosition(y); }
};

/// Detects swipes to the side. Calls `when_swiped` with 0 for the previous page, or with 1 for the next.
class CDrovDragScrollXPaze : public DragScroll {
public:
    void Create(std::function<void()> when_tapped, std::function<void(int)> when_swiped);
    void Destroy() { mpDoWhenTouch = {}, mpDoPazeSlide = {}; }

    void OnMouseDown() override;
    void OnMouseMove() override;
    void OnMouseUp() override;

private:
    std::function<void()> mpDoWhenTouch;
    std::function<void(int)> mpDoPazeSlide;
    double press_x = 0;
};

#pragma once

#include <functional>

#include "platform/Animation.h"
#include "platform/Container.h"

/// Turns drags that begin on an object into calls: the drag goes on wherever the pointer goes.
class DragScroll {
public:
    DragScroll() = default;
    DragScroll(const DragScroll&) = delete;
    DragScroll& operator=(const DragScroll&) = delete;
    virtual ~DragScroll() = default;

    /// Follows the drags that begin on the object. A screen that wants to decide itself calls the three operations
    /// instead.
    void follow(DisplayObject& touched);

    virtual void OnMouseDown() = 0;
    virtual void OnMouseMove() {}
    virtual void OnMouseUp() = 0;

protected:
    static bool isTap(double way);        ///< a release so near to the press moves nothing
    static void takeFromTaps(double way); ///< what lies below gets no tap from so long a way

private:
    Listening presses_, moves_, releases_;
};

/// Moves content that is larger than the screen along one axis, with hard edges and a glide. The world map uses one
/// each way.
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
    double edge() const; ///< where the content's far end meets the screen's
    void glide(double to, double seconds, Ease ease);

    const Axis axis_;
    DisplayObject* content_ = nullptr;
    std::function<void()> when_tapped_;
    bool pressed_ = false;
    double origin_ = 0, press_ = 0;
    int mTick = 0; ///< pictures in which this drag has moved; a mouse tells of a thousand moves a second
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

/// Tells a swipe to the side: 0 asks for the page before, 1 for the next. Moves nothing.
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

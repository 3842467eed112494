#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/Callback.h"
#include "platform/Geometry.h"

class Canvas;
class Container;
class DisplayObject;

/// What an object can be told. Pointer events go to the innermost object first, then to each of its parents; the others
/// to the object alone.
enum class On {
    Press,
    Release,
    Click, ///< after the release, when press and release fell on the same object
    Move,
    Wheel, ///< to the innermost object that listens to it
    RollOver,
    RollOut,
    Frame, ///< 24 times a second, on the display or off it
    FocusIn,
    FocusOut,
    KeyboardShown,
    KeyboardHidden,
    Edited,
    Entered, ///< with the key that ends an input
};

struct Event {
    On type;
    DisplayObject& target; ///< the innermost object
    Point stage;           ///< the pointer in design coordinates
    double lines = 0;      ///< that the wheel was turned up
};

/// Anything on the display tree. Its fields may be set at any time: the next picture shows them.
class DisplayObject : public std::enable_shared_from_this<DisplayObject> {
public:
    DisplayObject() = default;
    DisplayObject(const DisplayObject&) = delete;
    DisplayObject& operator=(const DisplayObject&) = delete;
    virtual ~DisplayObject();

    std::string name;
    double x = 0, y = 0;
    double scale_x = 1, scale_y = 1;
    double turn = 0; ///< clockwise, in degrees
    double alpha = 1;
    bool visible = true;
    bool present = true;       ///< whether the frame that the parent shows holds this object
    bool takes_pointer = true; ///< its children are asked all the same
    Point nudge;               ///< moves the drawing alone, as a pressed button does with its label
    Point pivot;               ///< the own point that stays in place when the object is scaled or turned

    /// The area it covers in its own coordinates. Hidden children count; masks don't.
    virtual Rect bounds() const = 0;

    /// Size in the parent's coordinates; setting it scales the object.
    virtual double width() const { return bounds().width * std::abs(scale_x); }
    virtual double height() const { return bounds().height * std::abs(scale_y); }
    virtual void setWidth(double width);
    virtual void setHeight(double height);

    /// Lets presses through to what lies behind: labels over buttons, decorations.
    void ignorePointer() { takes_pointer = false; }

    /// Shows this object only where `mask` lies. The mask itself is never drawn.
    void setMask(const std::shared_ptr<DisplayObject>& mask);
    void clearMask();

    Container* parent() const { return parent_; }
    bool onStage() const;

    Transform placement() const;  ///< from own coordinates to the parent's
    Transform stageSpace() const; ///< from own coordinates to the root's
    Point toStage(Point own) const { return stageSpace().apply(own); }
    Point fromStage(Point stage) const { return stageSpace().invert(stage); }

    /// Whether its bounds hold the point, seen or not.
    bool hits(Point stage) const { return bounds().contains(fromStage(stage)); }

    /// An event listener added twice is called once. Listeners may come and go while an event is under way.
    void on(On type, Callback<Event&> listener);
    void off(On type, const Callback<Event&>& listener);
    bool listensTo(On type) const;
    void onClick(Callback<Event&> listener) { on(On::Click, std::move(listener)); }
    void onFrame(Callback<Event&> listener) { on(On::Frame, std::move(listener)); }

    /// The call, for as long as this object exists: answers, pictures and animations may come after it has gone.
    template <class Call>
    auto whileAlive(Call call)
    {
        if (!life_) life_ = std::make_shared<char>();
        return Guarded<Call>{this, life_, std::move(call)};
    }

    /// Calls this object's own listeners.
    virtual void tell(Event& event);

    /// A mere drawing: a press on it falls on the container that it belongs to, unless it listens itself.
    virtual bool isDrawing() const { return false; }
    bool hearsPointer() const;

    /// The object's share of the picture, in its own coordinates as placed by `to_stage`.
    virtual void draw(Canvas& canvas, const Transform& to_stage, double alpha) = 0;

    /// The innermost object at the point that takes the pointer; null when there is none.
    virtual DisplayObject* at(Point own);

protected:
    friend class Container;

    struct Listener {
        On type;
        Callback<Event&> call;
    };

    void drawPlaced(Canvas& canvas, const Transform& parent_to_stage, double parent_alpha);
    DisplayObject* atParentPoint(Point in_parent);

    Container* parent_ = nullptr;
    std::weak_ptr<DisplayObject> mask_;
    bool is_mask_ = false;
    std::vector<Listener> listeners_;

private:
    template <class Call>
    struct Guarded {
        DisplayObject* object;
        std::weak_ptr<char> life;
        Call call;

        template <class... Args>
        requires std::is_invocable_v<const Call&, Args...>
        void operator()(Args&&... args) const
        {
            if (life.expired()) return;
            const auto held = object->weak_from_this().lock(); // the call may take it away
            call(std::forward<Args>(args)...);
        }
    };

    std::shared_ptr<char> life_; ///< made for the first guarded call
};

/// Listens as long as it lives, and may outlive the object: for widgets that listen on the root.
class Listening {
public:
    Listening() = default;
    Listening(DisplayObject& object, On type, Callback<Event&> listener);
    Listening(Listening&&) noexcept = default;
    Listening& operator=(Listening&& other) noexcept;
    ~Listening() { stop(); }

    void stop();

private:
    std::weak_ptr<DisplayObject> object_;
    On type_ = On::Press;
    Callback<Event&> listener_;
};

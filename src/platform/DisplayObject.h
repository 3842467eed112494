#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/Callback.h"
#include "platform/Geometry.h"

class Canvas;
class Container;
class DisplayObject;

/// The events of an object. Pointer events go to the innermost object first, then to each of its parents. All other
/// events go only to the object itself.
enum class On {
    Press,
    Release,
    Click, ///< after the release, if press and release hit the same object
    Move,
    Wheel, ///< sent only to the innermost object that has a listener for it
    RollOut,
    Frame, ///< 24 times a second, even if the object isn't on the stage
    FocusIn,
    FocusOut,
    KeyboardShown,
    KeyboardHidden,
    Edited,
    Entered, ///< the Enter key was pressed in a field with a single line
};

struct Event {
    On type;
    DisplayObject& target; ///< the innermost object that receives the event
    Point stage;           ///< position of the pointer, in coordinates of the stage
    double lines = 0;      ///< steps that the wheel was turned up; negative if it was turned down
};

/// An object of the display tree. Changes of its fields are visible in the next frame.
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
    bool present = true;       ///< whether the parent's current animation frame contains the object
    bool takes_pointer = true; ///< whether presses can hit the object itself; its children have their own setting
    Point nudge; ///< moves the drawing, but not the area that takes presses; used for the label of a pressed button
    Point pivot; ///< the point that stays in place when the object is scaled or turned, in own coordinates

    /// Returns the area of the object in its own coordinates. Includes hidden children, but not the objects that serve
    /// as masks.
    virtual Rect bounds() const = 0;

    /// The size in the parent's coordinates. Setting it scales the object.
    virtual double width() const { return bounds().width * std::abs(scale_x); }
    virtual double height() const { return bounds().height * std::abs(scale_y); }
    virtual void setWidth(double width);
    virtual void setHeight(double height);

    /// Lets presses through to the objects behind, for labels on buttons and for decorations.
    void ignorePointer() { takes_pointer = false; }

    /// Shows this object only inside the bounds of `mask`. The mask itself isn't drawn.
    void setMask(const std::shared_ptr<DisplayObject>& mask);
    void clearMask();

    Container* parent() const { return parent_; }
    bool onStage() const;

    Transform placement() const;  ///< converts the object's own coordinates to the parent's
    Transform stageSpace() const; ///< converts the object's own coordinates to the root's
    Point toStage(Point own) const { return stageSpace().apply(own); }
    Point fromStage(Point stage) const { return stageSpace().invert(stage); }

    /// Returns whether the point is within the bounds, even if the object is hidden.
    bool hits(Point stage) const { return bounds().contains(fromStage(stage)); }

    /// A listener that is added twice is called once. Listeners may be added and removed during an event.
    void on(On type, Callback<Event&> listener);
    void off(On type, const Callback<Event&>& listener);
    bool listensTo(On type) const;
    void onClick(Callback<Event&> listener) { on(On::Click, std::move(listener)); }
    void onFrame(Callback<Event&> listener) { on(On::Frame, std::move(listener)); }

    /// Wraps a callback so that it does nothing after this object was destroyed. Needed for callbacks that wait for a
    /// server's answer, a picture or the end of an animation.
    template <class Call>
    auto whileAlive(Call call)
    {
        if (!life_) life_ = std::make_shared<char>();
        return Guarded<Call>{this, life_, std::move(call)};
    }

    /// Calls the listeners of this object, not those of its parents.
    virtual void dispatch(Event& event);

    /// Returns whether the object is only a drawing. A press on a drawing goes to its container, unless the drawing
    /// listens to the pointer itself.
    virtual bool isDrawing() const { return false; }
    bool hearsPointer() const;

    /// Draws the object. `to_stage` converts coordinates of the object to those of the stage.
    virtual void draw(Canvas& canvas, const Transform& to_stage, double alpha) = 0;

    /// Returns the innermost object that a press at this point would hit, or null if there is none.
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
            const auto held = object->weak_from_this().lock(); // keeps the object alive during the callback
            call(std::forward<Args>(args)...);
        }
    };

    std::shared_ptr<char> life_; ///< expires with this object, see `whileAlive()`
};

/// Keeps a listener registered until this `Listening` is destroyed. The display object may be destroyed earlier. Used
/// by widgets that listen to the events of the root.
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

/*
 * Places an object within its parent, draws and hit-tests it through its mask, and calls its
 * listeners. Drawing carries a transformation and an opacity down from the parent, while a pointer
 * position is converted the opposite way, into the object's own coordinates. Both use
 * `placement()`, so an object is hit where it is drawn, except for `nudge`, which only the drawing
 * adds.
 */
#include "platform/DisplayObject.h"

#include <algorithm>
#include <utility>

#include "platform/Canvas.h"
#include "platform/Container.h"
#include "platform/Stage.h"

DisplayObject::~DisplayObject()
{
    Stage::forgetFrames(*this);
}

void DisplayObject::setWidth(double width)
{
    // The sign of the scale is kept, so a mirrored object stays mirrored: with an own width of 50
    // and a scale of -1, a width of 100 gives -2. An object without width keeps its scale.
    if (const double own = bounds().width; own > 0) scale_x = std::copysign(width / own, scale_x);
}

void DisplayObject::setHeight(double height)
{
    if (const double own = bounds().height; own > 0) scale_y = std::copysign(height / own, scale_y);
}

void DisplayObject::setMask(const std::shared_ptr<DisplayObject>& mask)
{
    clearMask();
    mask_ = mask;
    if (mask) mask->is_mask_ = true;
}

void DisplayObject::clearMask()
{
    if (auto mask = mask_.lock()) mask->is_mask_ = false;
    mask_.reset();
}

bool DisplayObject::onStage() const
{
    const DisplayObject* top = this;
    while (top->parent_) top = top->parent_;
    return top == &Stage::root();
}

Transform DisplayObject::placement() const
{
    Transform place{scale_x, 0, 0, scale_y, x, y};
    if (turn != 0) {
        const double angle = turn * M_PI / 180, sine = std::sin(angle), cosine = std::cos(angle);
        place = {scale_x * cosine, scale_x * sine, -scale_y * sine, scale_y * cosine, x, y};
    }
    if (pivot == Point{}) return place;
    // Shifts the result so that the pivot lands at x + pivot.x, as if nothing were scaled. With x
    // = 10, pivot.x = 20 and scale 2, the pivot would land at 50, so place.x becomes 10 + 10 + 20
    // - 50 = -10, and the pivot lands at 30.
    const Point moved = place.apply(pivot);
    place.x += x + pivot.x - moved.x;
    place.y += y + pivot.y - moved.y;
    return place;
}

Transform DisplayObject::stageSpace() const
{
    Transform space = placement();
    for (const DisplayObject* up = parent_; up; up = up->parent_) space = up->placement().of(space);
    return space;
}

void DisplayObject::on(On type, Callback<Event&> listener)
{
    const bool known = std::any_of(listeners_.begin(), listeners_.end(),
                                   [&](const Listener& l) { return l.type == type && l.call == listener; });
    if (known || !listener) return;
    listeners_.push_back({type, std::move(listener)});
    if (type == On::Frame) Stage::callFrames(*this);
}

void DisplayObject::off(On type, const Callback<Event&>& listener)
{
    std::erase_if(listeners_, [&](const Listener& l) { return l.type == type && l.call == listener; });
}

bool DisplayObject::hearsPointer() const
{
    return listensTo(On::Press) || listensTo(On::Release) || listensTo(On::Click);
}

bool DisplayObject::listensTo(On type) const
{
    return std::any_of(listeners_.begin(), listeners_.end(), [type](const Listener& l) { return l.type == type; });
}

void DisplayObject::dispatch(Event& event)
{
    std::vector<Callback<Event&>> calls;
    for (const Listener& listener : listeners_)
        if (listener.type == event.type) calls.push_back(listener.call);
    if (calls.empty()) return;

    const auto alive = weak_from_this();
    // An object that no shared pointer owns has an expired `alive` from the start. Only for a
    // shared object does expiry mean that a listener destroyed it, and then its list must not be
    // read again.
    const bool shared = !alive.expired();
    for (const auto& call : calls) {
        if (shared && alive.expired()) return;
        // `calls` is a copy, so a listener that an earlier one has removed must be skipped here.
        // Listeners added meanwhile wait for the next event.
        const bool still_listens = std::any_of(listeners_.begin(), listeners_.end(), [&](const Listener& l) {
            return l.type == event.type && l.call == call;
        });
        if (still_listens) call(event);
    }
}

DisplayObject* DisplayObject::at(Point own)
{
    return takes_pointer && bounds().contains(own) ? this : nullptr;
}

void DisplayObject::drawPlaced(Canvas& canvas, const Transform& parent_to_stage, double parent_alpha)
{
    if (!visible || !present || is_mask_ || alpha <= 0) return;
    Transform place = placement();
    place.x += nudge.x;
    place.y += nudge.y;
    const Transform to_stage = parent_to_stage.of(place);
    const auto mask = mask_.lock();
    if (!mask) return draw(canvas, to_stage, parent_alpha * alpha);

    const Rect before = canvas.clip(mask->stageSpace().around(mask->bounds()));
    if (!canvas.clipped().empty()) draw(canvas, to_stage, parent_alpha * alpha);
    canvas.unclip(before);
}

DisplayObject* DisplayObject::atParentPoint(Point in_parent)
{
    if (!visible || !present || is_mask_) return nullptr;
    const auto mask = mask_.lock();
    // The mask is tested in stage coordinates, because it may be anywhere in the tree.
    if (mask && parent_ && !mask->hits(parent_->toStage(in_parent))) return nullptr;
    return at(placement().invert(in_parent));
}

Listening::Listening(DisplayObject& object, On type, Callback<Event&> listener)
    : object_(object.weak_from_this()), type_(type), listener_(std::move(listener))
{
    object.on(type_, listener_);
}

Listening& Listening::operator=(Listening&& other) noexcept
{
    // The old listener must be taken off its object before the fields that identify it are
    // overwritten.
    stop();
    object_ = std::move(other.object_);
    type_ = other.type_;
    listener_ = std::move(other.listener_);
    return *this;
}

void Listening::stop()
{
    const auto listener = std::exchange(listener_, {}); // kept until the end, because the listener may own this object
    if (const auto object = std::exchange(object_, {}).lock()) object->off(type_, listener);
}

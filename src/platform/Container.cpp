/*
 * Keeps children in drawing order, from back to front, and passes drawing, measuring and pointer
 * tests on to them. The list shares ownership of the children, but a child holds only a plain
 * pointer back, so whatever takes a child off the list also clears that pointer. Drawing goes
 * through the list forwards, the pointer test backwards.
 */
#include "platform/Container.h"

Container::~Container()
{
    for (const auto& child : children_) child->parent_ = nullptr;
}

void Container::addAt(std::shared_ptr<DisplayObject> child, std::size_t index)
{
    // Leaving the old parent comes first, so `index` counts the list without the child. When the
    // first of 3 children is added again, index 3 is cut to 2, the end of the shortened list.
    if (child->parent_) child->parent_->remove(*child);
    child->parent_ = this;
    children_.insert(children_.begin() + std::ptrdiff_t(std::min(index, children_.size())), std::move(child));
}

void Container::remove(DisplayObject& child)
{
    const auto place =
        std::find_if(children_.begin(), children_.end(), [&](const auto& held) { return held.get() == &child; });
    if (place == children_.end()) return;
    child.parent_ = nullptr;
    const auto held = std::move(*place); // the child is destroyed only after it has left the list
    children_.erase(place);
}

void Container::removeAll()
{
    const auto held = std::move(children_);
    children_.clear();
    for (const auto& child : held) child->parent_ = nullptr;
}

DisplayObject* Container::find(std::string_view name) const
{
    for (const auto& child : children_)
        if (child->name == name) return child.get();
    return nullptr;
}

DisplayObject* Container::findShown(const std::string& name) const
{
    const std::size_t dot = name.find('.');
    const std::string first = name.substr(0, dot);
    for (const auto& child : children_) {
        if (!child->visible) continue;
        const auto* inner = dynamic_cast<const Container*>(child.get());
        if (child->name == first && dot == std::string::npos) return child.get();
        // The first match in this list decides: if the rest of the name isn't inside it, its later
        // siblings aren't searched.
        if (child->name == first && inner) return inner->findShown(name.substr(dot + 1));
        if (DisplayObject* found = inner ? inner->findShown(name) : nullptr) return found;
    }
    return nullptr;
}

bool Container::contains(const DisplayObject& object) const
{
    for (const DisplayObject* up = &object; up; up = up->parent())
        if (up == this) return true;
    return false;
}

Rect Container::bounds() const
{
    if (declared) return *declared;
    Rect all;
    for (const auto& child : children_)
        if (!child->is_mask_) all = all.joined(child->placement().around(child->bounds()));
    return all;
}

void Container::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    for (const auto& child : children_) child->drawPlaced(canvas, to_stage, alpha);
}

DisplayObject* Container::at(Point own)
{
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        DisplayObject* hit = (*child)->atParentPoint(own);
        if (!hit) continue;
        // A hit on a plain drawing counts for this container. If the container takes no presses
        // itself, the search goes on with the children behind.
        const bool mine = (hit->isDrawing() && !hit->hearsPointer()) || !children_take_pointer;
        if (!mine) return hit;
        if (takes_pointer) return this;
    }
    return nullptr;
}

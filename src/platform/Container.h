#pragma once

#include <optional>

#include "platform/DisplayObject.h"

/// Holds other objects, the last one on top.
class Container : public DisplayObject {
public:
    ~Container() override;

    bool children_take_pointer = true;
    std::optional<Rect> declared; ///< the size that the art declares, which then is what it measures

    /// Puts the child on top; one that is already here or elsewhere moves.
    void add(std::shared_ptr<DisplayObject> child) { addAt(std::move(child), children_.size()); }
    void addAt(std::shared_ptr<DisplayObject> child, std::size_t index);
    void remove(DisplayObject& child); ///< nothing when it is not here
    void removeAll();

    /// Makes the child and puts it on top.
    template <class T, class... Args>
    T& make(Args&&... args)
    {
        auto child = std::make_shared<T>(std::forward<Args>(args)...);
        add(child);
        return *child;
    }

    const std::vector<std::shared_ptr<DisplayObject>>& children() const { return children_; }
    DisplayObject* find(std::string_view name) const; ///< among its own children

    /// The named object inside this one, however deep, unless it is hidden; "slot_2.btn" is the btn inside slot_2.
    DisplayObject* findShown(const std::string& name) const;

    bool contains(const DisplayObject& object) const; ///< itself, a child, a child's child

    /// Lets presses through, also those on its children.
    void ignorePointerWithChildren()
    {
        ignorePointer();
        children_take_pointer = false;
    }

    Rect bounds() const override;
    void draw(Canvas& canvas, const Transform& to_stage, double alpha) override;
    DisplayObject* at(Point own) override;

private:
    std::vector<std::shared_ptr<DisplayObject>> children_;
};

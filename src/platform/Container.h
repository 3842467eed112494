#pragma once

#include <optional>

#include "platform/DisplayObject.h"

/// A display object that contains others. The last child is on top.
class Container : public DisplayObject {
public:
    ~Container() override;

    bool children_take_pointer = true;
    std::optional<Rect> declared; ///< the size from the layout file; replaces the measured bounds

    /// Puts the child on top, and removes it from its previous parent.
    void add(std::shared_ptr<DisplayObject> child) { addAt(std::move(child), children_.size()); }
    void addAt(std::shared_ptr<DisplayObject> child, std::size_t index);
    void remove(DisplayObject& child); ///< does nothing if `child` isn't a child of this container
    void removeAll();

    /// Creates a child and puts it on top.
    template <class T, class... Args>
    T& make(Args&&... args)
    {
        auto child = std::make_shared<T>(std::forward<Args>(args)...);
        add(child);
        return *child;
    }

    const std::vector<std::shared_ptr<DisplayObject>>& children() const { return children_; }
    DisplayObject* find(std::string_view name) const; ///< searches only the direct children

    /// Finds an object by name at any depth. Ignores objects that aren't `visible`. "slot_2.btn" is the object "btn"
    /// inside "slot_2".
    DisplayObject* findShown(const std::string& name) const;

    bool contains(const DisplayObject& object) const; ///< whether `object` is this container, or inside it at any depth

    /// Makes this object and its children ignore presses. Objects behind them get the presses instead.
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

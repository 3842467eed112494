#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "game/display/View.h"

/// The screens of one kind, for example all popups. Each screen has a key and a single instance, which is created when
/// it is first needed.
class Registry {
public:
    explicit Registry(std::string kind) : kind_(std::move(kind)) {}

    /// Called by `Announce` before `main()` runs.
    void announce(ViewProperty property, std::type_index type);

    const std::string& keyOf(std::type_index type) const;
    const ViewProperty& about(const std::string& key) const;
    std::vector<std::string> keys() const;

    std::shared_ptr<View> find(const std::string& key) const; ///< returns null if the screen hasn't been created yet
    std::shared_ptr<View> get(const std::string& key);        ///< creates the screen if necessary
    void destroy(View& view); ///< drops the instance; the next `get()` creates a new one
    void clear() { views_.clear(); }

private:
    std::string kind_;
    std::map<std::string, ViewProperty> properties_;
    std::map<std::type_index, std::string> keys_;
    std::map<std::string, std::shared_ptr<View>> views_;
};

/// The common base of pages, popups and effects. Finds screens by their class, and opens them with the arguments of
/// their `onActivated()`.
template <class Kind>
class ScreenOf : public View {
public:
    using View::View;

    template <class T>
    static void announce(ViewProperty property)
    {
        property.opening = OpenedWith<T>::made;
        registry().announce(std::move(property), typeid(T));
    }

    static void init() { registry().clear(); } ///< destroys all screens in this registry
    static std::vector<std::string> keys() { return registry().keys(); }
    static const ViewProperty& about(const std::string& key) { return registry().about(key); }

    /// Returns the screen of this class. Creates it if necessary.
    template <class T>
    static std::shared_ptr<T> get()
    {
        return std::static_pointer_cast<T>(registry().get(registry().keyOf(typeid(T))));
    }

    /// Returns the screen of this class, or null if it hasn't been created yet. For code that updates open screens.
    template <class T>
    static std::shared_ptr<T> find()
    {
        return std::static_pointer_cast<T>(registry().find(registry().keyOf(typeid(T))));
    }

    /// Shows the screen of this class. If the class has a static `load()`, call `load()` instead: it may have to
    /// load data or check the arguments first.
    template <class T, class... Values>
    static void open(Values... values)
    {
        Kind::show(registry().keyOf(typeid(T)), OpenedWith<T>::values(std::move(values)...));
    }

protected:
    static Registry& registry()
    {
        static Registry the(Kind::kind_name);
        return the;
    }

    static std::shared_ptr<Kind> as(const std::shared_ptr<View>& view) { return std::static_pointer_cast<Kind>(view); }
};

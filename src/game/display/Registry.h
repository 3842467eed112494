#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "game/display/View.h"

/// The screens of one kind by their keys. Each has a single instance, made when it is first asked for.
class Registry {
public:
    explicit Registry(std::string kind) : kind_(std::move(kind)) {}

    /// Told by the classes themselves, before main runs.
    void announce(ViewProperty property, std::type_index type);

    const std::string& keyOf(std::type_index type) const;
    const ViewProperty& about(const std::string& key) const;
    std::vector<std::string> keys() const;

    std::shared_ptr<View> find(const std::string& key) const; ///< if it has been made; else null
    std::shared_ptr<View> get(const std::string& key);        ///< whether shown or not
    void destroy(View& view);                                 ///< forgets it; the next `get` makes a new one
    void clear() { views_.clear(); }

private:
    std::string kind_;
    std::map<std::string, ViewProperty> properties_;
    std::map<std::type_index, std::string> keys_;
    std::map<std::string, std::shared_ptr<View>> views_;
};

/// What pages, popups and effects have in common: others find a screen by its class, and open it with what its
/// onActivated takes.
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

    static void init() { registry().clear(); } ///< forgets all of them
    static std::vector<std::string> keys() { return registry().keys(); }
    static const ViewProperty& about(const std::string& key) { return registry().about(key); }

    /// The screen of that class, made when it is first asked for.
    template <class T>
    static std::shared_ptr<T> get()
    {
        return std::static_pointer_cast<T>(registry().get(registry().keyOf(typeid(T))));
    }

    /// The same, but null when it hasn't been made yet: for those who refresh what is open.
    template <class T>
    static std::shared_ptr<T> find()
    {
        return std::static_pointer_cast<T>(registry().find(registry().keyOf(typeid(T))));
    }

    /// Shows the screen of that class. One that has to ask or to check something first has a `load`.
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

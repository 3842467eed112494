#pragma once

#include "game/display/GameView.h"
#include "game/display/View.h"

/// A full screen on one of the eight page levels.
class Page : public View {
public:
    using View::View;

    static void init(); ///< forgets all pages
    static void announce(ViewProperty property, std::type_index type);
    static const std::string& keyOf(std::type_index type);
    static std::vector<std::string> keys();

    static std::shared_ptr<Page> getPage(const std::string& key);  ///< made when it is first asked for
    static std::shared_ptr<Page> findPage(const std::string& key); ///< null when nobody has asked for it yet
    static void destroyPage(Page& page);

    /// The page of that class, made when it is first asked for.
    template <class T>
    static std::shared_ptr<T> get()
    {
        return std::static_pointer_cast<T>(getPage(keyOf(typeid(T))));
    }

    /// The same, but null when it hasn't been made yet: for those who refresh what is open.
    template <class T>
    static std::shared_ptr<T> find()
    {
        return std::static_pointer_cast<T>(findPage(keyOf(typeid(T))));
    }

    /// Shows the page of that class. One that is opened with something has a `load`.
    template <class T>
    static void open(const Arguments& arguments = {})
    {
        GameView::openPage(keyOf(typeid(T)), arguments);
    }

    void close() override; ///< clicks, and leaves
    void leave();          ///< leads back to where the page says
};

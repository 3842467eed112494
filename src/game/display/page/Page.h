#pragma once

#include "game/display/View.h"

/// A full screen on one of the eight page levels.
class Page : public View {
public:
    using View::View;

    static void init();                                            ///< fills the registry
    static std::shared_ptr<Page> getPage(const std::string& key);  ///< made when it is first asked for
    static std::shared_ptr<Page> findPage(const std::string& key); ///< null when nobody has asked for it yet
    static void destroyPage(Page& page);
    static std::vector<std::string> keys();

    /// The page as its class; null while that page is a placeholder.
    template <class T>
    static std::shared_ptr<T> get(const std::string& key)
    {
        return std::dynamic_pointer_cast<T>(getPage(key));
    }

    /// The same, but null also when it hasn't been made yet: for those who refresh what is open.
    template <class T>
    static std::shared_ptr<T> find(const std::string& key)
    {
        return std::dynamic_pointer_cast<T>(findPage(key));
    }

    void close() override;

protected:
    /// What the page's close button does.
    virtual void gotoClose() { close(); }
};

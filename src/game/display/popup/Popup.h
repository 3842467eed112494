#pragma once

#include "game/display/View.h"

/// A window on the popup stack, or a toast.
class Popup : public View {
public:
    using View::View;

    double popup_width = 0, popup_height = 0; ///< what it is centred by, fixed when it is created

    static void init();                                              ///< fills the registry
    static std::shared_ptr<Popup> getPopup(const std::string& key);  ///< made when it is first asked for
    static std::shared_ptr<Popup> findPopup(const std::string& key); ///< null when nobody has asked for it yet
    static void destroyPopup(Popup& popup);
    static std::vector<std::string> keys();

    /// The popup as its class; null while that popup is a placeholder.
    template <class T>
    static std::shared_ptr<T> get(const std::string& key)
    {
        return std::dynamic_pointer_cast<T>(getPopup(key));
    }

    /// The same, but null also when it hasn't been made yet: for those who refresh what is open.
    template <class T>
    static std::shared_ptr<T> find(const std::string& key)
    {
        return std::dynamic_pointer_cast<T>(findPopup(key));
    }

    void close() override; ///< takes itself off the stack
};

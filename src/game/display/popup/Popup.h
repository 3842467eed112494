#pragma once

#include <optional>

#include "game/display/GameView.h"
#include "game/display/View.h"

class InputField;

/// A window on the popup stack, or a toast.
class Popup : public View {
public:
    using View::View;

    double popup_width = 0, popup_height = 0; ///< what it is centred by, fixed when it is created

    static void init(); ///< forgets all popups
    static void announce(ViewProperty property, std::type_index type);
    static const std::string& keyOf(std::type_index type);
    static std::vector<std::string> keys();

    static std::shared_ptr<Popup> getPopup(const std::string& key);  ///< made when it is first asked for
    static std::shared_ptr<Popup> findPopup(const std::string& key); ///< null when nobody has asked for it yet
    static void destroyPopup(Popup& popup);

    /// The popup of that class, made when it is first asked for.
    template <class T>
    static std::shared_ptr<T> get()
    {
        return std::static_pointer_cast<T>(getPopup(keyOf(typeid(T))));
    }

    /// The same, but null when it hasn't been made yet: for those who refresh what is open.
    template <class T>
    static std::shared_ptr<T> find()
    {
        return std::static_pointer_cast<T>(findPopup(keyOf(typeid(T))));
    }

    /// Shows the popup of that class. One that is opened with something has a `load`.
    template <class T>
    static void open(const Arguments& arguments = {})
    {
        GameView::openPopup(keyOf(typeid(T)), arguments);
    }

    void close() override; ///< takes itself off the stack
    void gotoClose() override;

protected:
    void makeRoomFor(InputField& field); ///< rises while the keyboard on the screen would cover the field

private:
    std::optional<double> rests_at_; ///< where it stood before it rose
};

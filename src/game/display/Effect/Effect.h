#pragma once

#include "game/display/GameView.h"
#include "game/display/View.h"

/// A full-screen animation over everything but toasts.
class Effect : public View {
public:
    using View::View;

    static void init(); ///< forgets all effects
    static void announce(ViewProperty property, std::type_index type);
    static const std::string& keyOf(std::type_index type);
    static std::vector<std::string> keys();

    static std::shared_ptr<Effect> getEffect(const std::string& key);
    static void destroyEffect(Effect& effect);

    template <class T>
    static std::shared_ptr<T> get()
    {
        return std::static_pointer_cast<T>(getEffect(keyOf(typeid(T))));
    }

    /// Shows the effect of that class. One that is opened with something has a `load`.
    template <class T>
    static void open(const Arguments& arguments = {})
    {
        GameView::openEffect(keyOf(typeid(T)), arguments);
    }

    void close() override;
};

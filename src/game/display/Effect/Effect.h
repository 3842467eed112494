#pragma once

#include "game/display/View.h"

/// A full-screen animation over everything but toasts.
class Effect : public View {
public:
    using View::View;

    static void init(); ///< fills the registry
    static std::shared_ptr<Effect> getEffect(const std::string& key);

    /// The effect as its class; null while it is a placeholder.
    template <class T>
    static std::shared_ptr<T> get(const std::string& key)
    {
        return std::dynamic_pointer_cast<T>(getEffect(key));
    }
    static void destroyEffect(Effect& effect);
    static std::vector<std::string> keys();

    void close() override;
};

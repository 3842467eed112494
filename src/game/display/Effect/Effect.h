#pragma once

#include "game/display/View.h"

/// A full-screen animation over everything but toasts.
class Effect : public View {
public:
    using View::View;

    static void init(); ///< fills the registry
    static std::shared_ptr<Effect> getEffect(const std::string& key);
    static void destroyEffect(Effect& effect);
    static std::vector<std::string> keys();

    void close() override;
};

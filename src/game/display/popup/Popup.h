#pragma once

#include "game/display/GameView.h"
#include "game/display/Registry.h"

/// A window on the popup stack, or a toast.
class Popup : public ScreenOf<Popup> {
public:
    using ScreenOf::ScreenOf;

    static constexpr const char* kind_name = "Popup";
    static constexpr auto show = GameView::loadPopup;

    double popup_width = 0, popup_height = 0; ///< size used for centring the popup; set by `measure()`

    static std::shared_ptr<Popup> getPopup(const std::string& key) { return as(registry().get(key)); }

    void measure() override;
    void close() override; ///< removes the popup from the stack
};

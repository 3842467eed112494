/*
 * Connects effects to the shared screen code: `show` names the function that opens them, and
 * subclasses override `close()` to add what follows the animation.
 */
#pragma once

#include "game/display/GameView.h"
#include "game/display/Registry.h"

/// A full-screen animation above the pages.
class Effect : public ScreenOf<Effect> {
public:
    using ScreenOf::ScreenOf;

    static constexpr const char* kind_name = "Effect";
    static constexpr auto show = GameView::loadEffect;

    static std::shared_ptr<Effect> getEffect(const std::string& key) { return as(registry().get(key)); }

    void close() override;
};

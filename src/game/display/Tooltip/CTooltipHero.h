#pragma once

#include <functional>
#include <memory>

#include "game/display/Tooltip/CTooltip.h"
#include "game/display/Tooltip/TypeTooltip.h"

class CSlotHero;
struct Hero;

/// Tells about a hero of a list, or about what the rebirth needs in its place, and lets the player choose him.
class CTooltipHero : public CTooltip {
public:
    explicit CTooltipHero(const ArtNode& art);

    using Picked = std::function<void(const std::shared_ptr<Hero>& hero)>;

    /// What the list offers, and where its screen takes a chosen hero.
    void SetBelongToMC(TypeTooltip offers, Picked picked = {});

    void Show(const DisplayObject& cell, const std::shared_ptr<Hero>& hero);
    void Show(const CSlotHero& card);
    void Hide() override;

private:
    std::string textOf(const Hero& hero) const;
    void selectMaterial();
    void pick() const;

    TypeTooltip offers_ = TypeTooltip::NONE;
    Picked picked_;
    std::shared_ptr<Hero> hero_;
};

#pragma once

#include <functional>
#include <memory>

#include "game/display/Tooltip/CTooltip.h"
#include "game/display/Tooltip/TypeTooltip.h"

class CSlotHero;
struct Hero;

/// Describes a hero in a list. A button chooses this hero, for example for the squad.
class CTooltipHero : public CTooltip {
public:
    explicit CTooltipHero(const ArtNode& art);

    /// Called with the described hero when the player taps the tooltip's button.
    using Actions = std::function<void(const std::shared_ptr<Hero>& hero)>;

    void SetBelongToMC(TypeTooltip offers, Actions actions = {});

    void Show(const DisplayObject& cell, const std::shared_ptr<Hero>& hero);
    void Show(const CSlotHero& card);

private:
    std::string textOf(const Hero& hero) const;

    TypeTooltip offers_ = TypeTooltip::NONE;
    Actions actions_;
    std::shared_ptr<Hero> hero_;
};

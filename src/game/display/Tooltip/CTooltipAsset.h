#pragma once

#include <functional>
#include <memory>

#include "game/data/bean/RewardObject.h"
#include "game/display/Tooltip/CTooltip.h"
#include "game/display/Tooltip/TypeTooltip.h"

class CSlotAsset;
struct ItemModel;

/// Describes what the player has tapped in a list: a piece of equipment, an item, a rune, or an amount of gold or
/// experience. The list decides which buttons the tooltip offers:
///
///     tooltip->SetAddToMC(screen);
///     tooltip->SetBelongToMC(TypeTooltip::SELL);
///     tooltip->Show(cell, piece, index);
class CTooltipAsset : public CTooltip {
public:
    explicit CTooltipAsset(const ArtNode& art);

    /// Functions that the screen provides for the tooltip's buttons.
    struct Actions {
        /// Returns the id of the hero who gets the equipment, or the number of the slot that gets the rune, from 1.
        std::function<int()> target;
        std::function<void()> picked; ///< called when the thing is chosen to be fused, replaced or used up
    };

    /// Sets the tooltip's buttons. `SELL` is for the player's storage, where things can be sold and packages can be
    /// opened.
    void SetBelongToMC(TypeTooltip offers, Actions actions = {});

    /// Shows nothing for an unknown thing. `index` is the place of the cell in its list.
    void Show(const DisplayObject& cell, const std::shared_ptr<RewardObject>& thing, int index = 0);
    void Show(const DisplayObject& cell, const ItemModel& model);
    void Show(const CSlotAsset& cell);

    /// Returns the last tapped thing if it is of this kind, otherwise null.
    template <class Kind>
    std::shared_ptr<Kind> tapped() const
    {
        return std::dynamic_pointer_cast<Kind>(thing_);
    }

private:
    TypeTooltip DecideDisplayBtns() const;

    void exchange();
    void sellEquip();
    void sellItem();
    void open(int count);
    void setRune();

    TypeTooltip offers_ = TypeTooltip::NONE;
    Actions actions_;
    std::shared_ptr<RewardObject> thing_;
    int index_ = 0;
};

#pragma once

#include <functional>
#include <memory>

#include "game/data/bean/RewardObject.h"
#include "game/display/Tooltip/CTooltip.h"
#include "game/display/Tooltip/TypeTooltip.h"

class CSlotAsset;
struct ItemModel;

/// Describes a piece of equipment, an item, a rune or an amount. Its buttons depend on the list in which the thing was
/// tapped:
///
///     tooltip->SetAddToMC(screen);
///     tooltip->SetBelongToMC(TypeTooltip::SELL);
///     tooltip->Show(cell, piece, index);
class CTooltipAsset : public CTooltip {
public:
    explicit CTooltipAsset(const ArtNode& art);

    /// The functions of the screen that the buttons need.
    struct Screen {
        std::function<int()> target; ///< returns the id of the hero on the screen; for runes, the slot's number, from 1
        std::function<void()> picked; ///< called when the thing is chosen to be fused, replaced or used up
    };

    /// Sets which buttons the tooltip offers. Without this call, it has no buttons. `SELL`, for the storage, also
    /// offers to open packages and to combine pieces.
    void SetBelongToMC(TypeTooltip offers, Screen screen = {});

    /// Shows nothing for an unknown thing. `index` is the place of the cell in its list.
    void Show(const DisplayObject& cell, const std::shared_ptr<RewardObject>& thing, int index = 0);
    void Show(const DisplayObject& cell, const ItemModel& model);
    void Show(const CSlotAsset& cell);
    void Hide() override;

    /// Returns the last tapped thing if it is of this kind, otherwise null.
    template <class Kind>
    std::shared_ptr<Kind> tapped() const
    {
        return std::dynamic_pointer_cast<Kind>(thing_);
    }

private:
    TypeTooltip DecideDisplayBtns() const;

    int target() const;
    void pick() const;
    void sellEquip();
    void sellItem();
    void open(int count);
    void setRune();

    TypeTooltip offers_ = TypeTooltip::NONE;
    Screen screen_;
    std::shared_ptr<RewardObject> thing_;
    int index_ = 0;
};

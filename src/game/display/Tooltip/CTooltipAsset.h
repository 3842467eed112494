#pragma once

#include <functional>
#include <memory>

#include "game/data/bean/RewardObject.h"
#include "game/display/Tooltip/CTooltip.h"
#include "game/display/Tooltip/TypeTooltip.h"

class CSlotAsset;
struct ItemModel;

/// Tells about a piece of equipment, an item, a rune or an amount, and offers what the list that it was tapped in
/// allows:
///
///     tooltip->SetAddToMC(screen);
///     tooltip->SetBelongToMC(TypeTooltip::SELL);
///     tooltip->Show(cell, piece, index);
class CTooltipAsset : public CTooltip {
public:
    explicit CTooltipAsset(const ArtNode& art);

    /// What the buttons need of the screen that the list belongs to.
    struct Screen {
        std::function<int()> target;  ///< who gets or takes off a piece; the slot, from 1, that gets a rune
        std::function<void()> picked; ///< the tapped thing is to be fused, changed or used up there
    };

    /// Lists without buttons need not say whose the tooltip is. The storage's SELL also opens and exchanges.
    void SetBelongToMC(TypeTooltip offers, Screen screen = {});

    /// Nothing appears for a thing that is unknown here. The index is the cell's place in its list.
    void Show(const DisplayObject& cell, const std::shared_ptr<RewardObject>& thing, int index = 0);
    void Show(const DisplayObject& cell, const ItemModel& model);
    void Show(const CSlotAsset& cell);
    void Hide() override;

    /// The thing that was tapped last, if it is of this kind.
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

#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Tooltip/CTooltipAsset.h"

/// A tooltip for cells that stand alone on a screen or in the rows of a list. A tap on a cell selects the cell and
/// shows the tooltip until the next press.
class CellTips {
public:
    explicit CellTips(Container& screen);
    CellTips(const CellTips&) = delete;
    CellTips& operator=(const CellTips&) = delete;

    void addTo(CSlotAsset& cell);
    void hide();

private:
    std::shared_ptr<CTooltipAsset> tooltip_ = Classes::make<CTooltipAsset>();
    std::weak_ptr<CSlotAsset> lit_;
};

#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Tooltip/CTooltipAsset.h"

/// For cells that stand alone on a screen or in the rows of its lists: a tap lights one up and tells about it, until
/// the next press.
class CellTips {
public:
    explicit CellTips(Container& screen);
    CellTips(const CellTips&) = delete;
    CellTips& operator=(const CellTips&) = delete;

    void tellAbout(CSlotAsset& cell);
    void hide();

private:
    std::shared_ptr<CTooltipAsset> tooltip_ = Classes::make<CTooltipAsset>();
    std::weak_ptr<CSlotAsset> lit_;
};

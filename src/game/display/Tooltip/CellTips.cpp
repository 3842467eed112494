/*
 * Shares one tooltip among many cells and holds the lit cell weakly, so hide() skips a cell that
 * has been destroyed since the tap.
 */
#include "game/display/Tooltip/CellTips.h"

CellTips::CellTips(Container& screen)
{
    tooltip_->SetAddToMC(screen);
    screen.on(On::Press, [this] { hide(); });
}

void CellTips::addTo(CSlotAsset& cell)
{
    cell.picked = [this](CSlotAsset& tapped) {
        lit_ = std::static_pointer_cast<CSlotAsset>(tapped.shared_from_this());
        tooltip_->Show(tapped);
    };
}

void CellTips::hide()
{
    tooltip_->Hide();
    if (const auto cell = lit_.lock()) cell->UnSelected();
    lit_.reset();
}

#include "game/display/Slot/CSlotAssetBundleEx.h"

const Announce<CSlotAssetBundleEx> announced;

CSlotAssetBundleEx::CSlotAssetBundleEx(const ArtNode& art)
    : CellBundle(art), pages_(*this, [this](std::size_t cell, std::size_t entry) {
          cells()[cell]->BuildOnObject(entry < things_.size() ? things_[entry] : nullptr, count);
          cells()[cell]->ShowLock(places_ && int(entry) >= *places_);
      })
{
    pages_.swiped = [this] { closeTooltip(); };
}

void CSlotAssetBundleEx::show()
{
    closeTooltip();
    pages_.Build(places_ ? std::size_t(*places_) : things_.size());
}

#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"

#include "platform/Leaves.h"

const Announce<CSlotEventDefenseRewardBundle> announced;

CSlotEventDefenseRewardBundle::CSlotEventDefenseRewardBundle(const ArtNode& art) : Clip(art)
{
    rows_->x = instMask.x;
    rows_->y = instMask.y;
    rows_->setMask(instMask.shared_from_this());
    add(rows_);
    scroll_.Create(*rows_);
    scroll_.SetClippingHeight(instMask.height());
    scroll_.follow(*rows_);
}

void CSlotEventDefenseRewardBundle::SetSprite(View& screen, std::shared_ptr<CTooltipBox> tooltip)
{
    tooltip_ = std::move(tooltip);
    tooltip_->SetAddToMC(screen);
    presses_ = Listening(screen, On::Press, [this] { tooltip_->Hide(); });
}

void CSlotEventDefenseRewardBundle::show(const std::vector<std::shared_ptr<const RankTier>>& tiers, int own_rank)
{
    while (slots_.size() > tiers.size()) {
        rows_->remove(*slots_.back());
        slots_.pop_back();
    }
    while (slots_.size() < tiers.size()) {
        const auto slot = Classes::make<CSlotEventDefenseReward>();
        slot->y = double(slots_.size()) * slot->height();
        slot->tapped = [this](const DisplayObject& box, const RankTier& tier) {
            if (tooltip_) tooltip_->Show(box, tier);
        };
        rows_->add(slot);
        slots_.push_back(slot);
    }
    for (std::size_t i = 0; i < tiers.size(); ++i) slots_[i]->Build(tiers[i], own_rank);

    const double lowest = instMask.y + std::min(0.0, instMask.height() - rows_->GetHeight());
    rows_->y = std::max(rows_->y, lowest); // a shorter list leaves no gap
}

#pragma once

#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"
#include "game/display/popup/Popup.h"

/// The base of the popups that show a contest's rewards for all ranks, and the player's own reward. A button collects
/// the player's reward when it is ready. The layout file has to contain `<shell look="rank-rewards"/>`.
class RankRewardPopup : public Popup {
public:
    /// `tooltip` is shown after a tap on a reward, and describes it.
    explicit RankRewardPopup(const ArtNode& art, std::shared_ptr<CTooltipBox> tooltip = Classes::make<CTooltipBox>());

    void onCreated() override;
    void onActivated() override { onChanged(); }

protected:
    virtual void claim() = 0;

    /// `waits`: whether a reward is ready for the player. `league`: the player's league in the arena, or 0 for other
    /// contests.
    template <class Tier>
    void show(const std::vector<std::shared_ptr<Tier>>& tiers, int rank, bool waits, int league = 0)
    {
        instSlotBundle.Build(tiers, rank, league);
        own_ = nullptr;
        for (const auto& tier : tiers)
            if (!own_ && rank > 0 && tier->checkRank(rank)) own_ = tier;
        showPlayer(rank, waits, league);
    }

private:
    void showPlayer(int rank, bool waits, int league);

    Clip& instIconGuildGrade = part("instIconGuildGrade");
    Clip& instIconBox = part("instIconBox");
    CSlotEventDefenseRewardBundle& instSlotBundle = part("instSlotBundle");
    const std::shared_ptr<CTooltipBox> mpTooltip;
    std::shared_ptr<const RankTier> own_; ///< the player's tier, or null
};

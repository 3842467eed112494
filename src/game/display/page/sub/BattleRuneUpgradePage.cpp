/*
 * Lets the player choose a rune, previews the fusion and requests it. choose() sets rune_ and
 * result_ together, and showFurnace() and onChanged() draw from them. begin() fuses owned copies
 * or offers to buy what is missing. Both ways lead to OnAckDoUpgradeRune(), which starts the
 * effect; when that ends, announceRune() reports the new rune and clears the choice.
 */
#include "game/display/page/sub/BattleRuneUpgradePage.h"

#include <algorithm>

#include "game/common/SoundControl.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/ItemBuyPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Animation.h"

const Announce<BattleRuneUpgradePage> announced{
    {.key = "battle_rune_upgrade", .level = 5, .tracked_as = "배틀-룬합성 화면"}};

namespace {

constexpr int help_number = 3;

/// Closes the pages that would cover the shop.
void leaveForShop()
{
    // This page is announced at level 5, so it is among those that close.
    for (const int level : {5, 4, 3}) GameView::removePageLevel(level);
}

} // namespace

void BattleRuneUpgradePage::onCreated()
{
    instSlotWill.shows_level = true;
    instRuneBundle.SetSprite(*this, TypeTooltip::RUNE_SELECT_UPGRADE, {.picked = [this] {
        choose(std::dynamic_pointer_cast<Rune>(instRuneBundle.GetCurSelect()));
    }});
    for (CSlotAsset* cell : instRuneBundle.cells()) cell->excludes_equipped = true;
    onTap(btn_begin, "btn_click1", [this] { begin(); });
    onTap(part("btn_help"), "btn_click1", [] { Popup::open<FuncDescPopup>(help_number); });
    instFx.ended = [this] { announceRune(); };
}

void BattleRuneUpgradePage::onActivated()
{
    instRuneBundle.CleanPage();
    choose(nullptr);
}

void BattleRuneUpgradePage::onChanged()
{
    auto runes = PvpData::getRuneList2();
    // Tested before the chosen rune is taken out of the list, so the notice stays hidden when that
    // rune is the only one.
    part<DisplayObject>("instNothing").visible = runes.empty();
    std::erase(runes, rune_);
    instRuneBundle.Build(runes);
}

void BattleRuneUpgradePage::onDeactivated()
{
    // The delayed step in OnAckDoUpgradeRune() checks whether the effect is visible, so hiding it
    // here also stops that step from emptying the slots.
    instFx.hide();
}

void BattleRuneUpgradePage::choose(const std::shared_ptr<Rune>& rune)
{
    const auto model = rune ? rune->model() : nullptr;
    const auto result = model ? PvpData::getRuneModel(model->next_id) : nullptr;
    // A rune without a successor is refused before the members change, so the earlier choice
    // stays. Null passes this test and clears the choice.
    if (rune && !result) return SimplePopup::load(L::g("UI_ASSET_TOOLTIP_TEXT_SIMPLE_POPUP_CANNOT_FUSION"));
    rune_ = rune;
    result_ = result;
    showFurnace();
    onChanged();
}

void BattleRuneUpgradePage::showFurnace()
{
    // With 7 free copies, `most` is 7 / 3 = 2 and all three slots are filled. With 2 copies,
    // `most` is 0 and one slot stays empty.
    const int most = free() / fused, filled = std::min(free(), fused);
    for (int i = 0; i < fused; ++i)
        instSlotCur[i]->BuildOnObject(i < filled ? rune_ : nullptr, CSlotAsset::Count::None);
    instSlotWill.BuildOnObject(result_);
    text_effect.setText(result_ ? result_->getEffect() : "");
    text_count_max.setText(StringUtil::commaInt(most));
    // The limit is at least 1 even when copies are missing, because begin() can still buy the rest
    // for one fusion.
    instCount.start(std::max(1, most), rune_ ? instCount.count() : 1);
    instlblPlease.visible = !rune_;
    instCount.visible = text_count_max.visible = part<DisplayObject>("instlblMost").visible = most > 1;
    // begin() uses rune_ without a null check and relies on this.
    btn_begin.enable(rune_ != nullptr);
}

int BattleRuneUpgradePage::free() const
{
    // At most one copy is deducted, however large `equiped` is: a count of 5 with `equiped` at 2
    // leaves 4.
    return rune_ ? rune_->count - (rune_->equiped > 0) : 0;
}

void BattleRuneUpgradePage::begin()
{
    const auto show = whileAlive([this] { OnAckDoUpgradeRune(); });
    if (free() >= fused) return PvpLogic::doUpgradeRune(rune_->rune_id, instCount.count(), show);
    const auto model = rune_->model();
    const auto raw = ItemData::getModel(model->sell_item_id);
    if (!raw) return SimplePopup::load(L::g("UI_PAGE_RUNE_UPGRADE_TEXT_SIMPLE_POPUP_NEED_MORE_MATERIAL"));
    // The missing copies are converted into raw runes: with 1 free copy and a base count of 3, the
    // popup asks for (3 - 1) * 3 = 6. The callback keeps its own copy of rune_id, since the choice
    // may have changed by the time it runs.
    ItemBuyPopup::load(
        raw, (fused - free()) * model->getBaseRuneCountForNextOne(),
        [rune_id = rune_->rune_id, show](const PaidItems& missing) {
            PvpLogic::doUpgradeRuneCash(rune_id, missing, show);
        },
        leaveForShop);
}

void BattleRuneUpgradePage::OnAckDoUpgradeRune()
{
    // The reply may come after the page was hidden or the choice was cleared. announceRune() later
    // needs result_, so the effect must not start without it.
    if (!shown() || !result_) return;
    constexpr int gone = 21; ///< frames until the three runes disappear

    SoundControl::play("rune");
    instFx.start();
    afterFrames(gone, whileAlive([this] {
                    if (instFx.visible)
                        for (CSlotAsset* cell : instSlotCur) cell->Clean();
                }));
}

void BattleRuneUpgradePage::announceRune()
{
    // The text must be built before choose(nullptr), which resets result_ and the count.
    VolatileBPopup::load(
        L::g("UI_PAGE_RUNE_UPGRADE_TEXT_MSG_GET_NEW_RUNE", result_->level, result_->name, instCount.count()));
    choose(nullptr);
}

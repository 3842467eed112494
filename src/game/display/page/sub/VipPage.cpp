/*
 * Describes one VIP level, with buttons to browse the others, and shows the player's progress.
 * `Build()` is the single way to change the shown level: activation, data changes and both arrows
 * call it, and it limits the level to the valid range. It also redraws the progress, which depends
 * on the player alone and not on `level_`.
 */
#include "game/display/page/sub/VipPage.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/PremiumPopupNew.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<VipPage> announced{{.key = "vip", .level = 2, .back_to = "frame", .tracked_as = "Vip 화면"}};

namespace {

constexpr double gauge_width = 755.45;

std::string nameWord()
{
    return Setting::IS_OSTREL ? "NOBLE" : "VIP";
}

/// Returns the VIP experience at which the level ends and the next one begins.
int endOf(int level)
{
    const auto model = GameData::getVip(level);
    // An unknown level ends at 0, so the first level's range begins at 0 if there is no model
    // before it.
    return model ? model->next_exp : 0;
}

} // namespace

void VipPage::onCreated()
{
    insMCSlotVip.SetSprite(*this);
    onTap(btn_left, "btn_click1", [this] { Build(level_ - 1); });
    onTap(btn_right, "btn_click1", [this] { Build(level_ + 1); });
    onTap(part("btn_charge"), "btn_click1", [] {
        if (!Setting::IS_OSTREL) return PremiumPopupNew::load();
        GameView::loadPopup(Setting::IS_IOS ? "payment" : "ostrel_payment");
    });
}

void VipPage::onActivated()
{
    Build(GameData::player->vip);
}

void VipPage::onChanged()
{
    // `own_level_` is the player's level at the last draw. The comparison has to come before
    // `Build()`, which overwrites it.
    Build(GameData::player->vip != own_level_ ? GameData::player->vip : level_);
}

void VipPage::Build(int level)
{
    const int highest = GameData::max_vip_level;
    // Turns level 0 into 1. `std::clamp()` requires `highest` to be at least 1.
    level_ = std::clamp(level, 1, highest);
    insMCSlotVip.Build(level_);
    btn_left.visible = level_ > 1;
    btn_right.visible = level_ < highest;
    text_page.setText(std::to_string(level_) + "/" + std::to_string(highest));
    text_vip_tip.setText(
        L::g(Setting::IS_OSTREL ? "UI_PAGE_VIP_TEXT_MSG_REWARD_BY_GRADE" : "UI_PAGE_VIP_TEXT_MSG_REWARD_BY_LEVEL",
             nameWord()));
    buildProgress();
}

/// Shows the player's progress to the next level, even while the page describes another level.
void VipPage::buildProgress()
{
    const Player& player = *GameData::player;
    own_level_ = player.vip;
    const bool is_highest = player.vip >= GameData::max_vip_level;
    text_own_level.setText(std::to_string(player.vip));
    text_desc1.setText(L::g("UI_PAGE_VIP_TEXT_MSG_VIP_EXP", player.vip_exp, nameWord()));
    text_desc2.setText(is_highest ? L::g("UI_PAGE_VIP_TEXT_MSG_MAX_VIP_LEVEL", nameWord(), GameData::max_vip_level)
                                  : L::g("UI_PAGE_VIP_TEXT_MSG_NEXT_LEVEL_EXP", endOf(player.vip) - player.vip_exp,
                                         nameWord(), player.vip + 1));

    // There is no level after the highest one, so the gauge shows the last step as completed.
    const int level = is_highest ? GameData::max_vip_level - 1 : player.vip;
    // If level 2 ends at 200 and level 3 at 500, a player of level 3 with 350 has 150 of 300. The
    // share is 0.5 and the mask is 377 wide.
    const int begin = endOf(level - 1), span = endOf(level) - begin;
    const int progress = is_highest ? span : player.vip_exp - begin;
    // An empty span would divide by zero. The gauge is then full at the highest level and empty at
    // any other.
    const double share = span > 0 ? std::clamp(double(progress) / span, 0.0, 1.0) : is_highest;
    insMaskVipGauge.resize({0, 0, double(int(gauge_width * share)), insMaskVipGauge.height()});
    text_gauge.setText(StringUtil::outOf(progress, span));
}

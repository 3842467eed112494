/*
 * Shows how a raid ended. `onActivated` sets the ribbon, the text and the boss's picture from the
 * given status, then has `onChanged` write the player's figures from `RaidData`. Later changes
 * repeat only the figures, so the outcome stays as it was when the popup opened.
 */
#include "game/display/popup/main/BossRaidEndPopup.h"

#include "game/common/data/ImageResource.h"
#include "game/data/HeroData.h"
#include "game/data/RaidData.h"
#include "game/data/model/HeroModel.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<BossRaidEndPopup> announced{{.key = "bossraid_end"}};

void BossRaidEndPopup::onCreated()
{
    onTap(part("btn_ok"), "btn_click1", [this] { close(); });
}

void BossRaidEndPopup::onActivated(Raid::Status status)
{
    const bool has_fallen = status == Raid::Succeeded;
    part<Panel>("instBgState").setLook(has_fallen ? "ribbon-gold" : "ribbon-red");
    // Any status other than `Succeeded` and `Failed` leaves the text empty.
    part<TextField>("text_state")
        .setText(has_fallen               ? L::g("UI_BOSS_RAID_END_POPUP_TEXT_MSG_SUCCESS_BOSS_RAID")
                 : status == Raid::Failed ? L::g("UI_POPUP_RAID_END_TEXT_MSG_BOSS_RAID_FAIL")
                                          : "");
    const auto boss = HeroData::getModel(RaidData::raid.boss_id);
    // If the boss has no model, the image name is empty instead of "_frame" alone.
    ImageResource::show(part("instRsc"), "images", boss ? boss->image + "_frame" : "", "png");
    onChanged();
}

void BossRaidEndPopup::onChanged()
{
    const PlayerRaid& own = RaidData::player_raid;
    // The fields ending in `_one` belong to the single raid, the others to the whole month.
    const std::pair<const char*, std::string> values[] = {
        {"text_today_rank", StringUtil::rank(own.rank_one)},
        {"text_today_damage", StringUtil::commaInt(own.point_one)},
        {"instMonth.text_last_rank", StringUtil::rank(own.rank)},
        {"instMonth.text_total_damage", StringUtil::commaInt(own.point)}};
    for (const auto& [field, value] : values) part<TextField>(field).setText(value);
    // If the month ended during the raid, the new month has no damage yet.
    const bool has_fought = own.point_one > 0, was_last_month = has_fought && own.point == 0;
    // Exactly one of the two parts is visible. Damage of 500 in this raid with a monthly total of
    // 0 shows the text about the last month; 0 and 0 keeps the monthly figures.
    part<DisplayObject>("instMonth").visible = !was_last_month;
    part<TextField>("text_last_month").visible = was_last_month;
    // Without a battle, the waiting reward is from an earlier raid.
    part<TextField>("text_reward").visible = has_fought && RaidData::IsBeRewardNormalBossRaid();
}

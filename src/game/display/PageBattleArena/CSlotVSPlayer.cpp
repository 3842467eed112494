/*
 * Shows an arena opponent and starts the battle against them. Build keeps the opponent for the
 * later tap and fills the card. The tap first checks the medals: if the player can't hold more, a
 * popup asks before fight runs, otherwise fight runs at once. fight then refuses an empty squad or
 * sends the opponent's id to PvpLogic, which gets BattlePVPPage::load to continue with.
 */
#include "game/display/PageBattleArena/CSlotVSPlayer.h"

#include "game/common/InterDevice.h"
#include "game/common/data/ImageResource.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/BattlePlayer.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/data/model/HeroModel.h"
#include "game/display/CDrovutil.h"
#include "game/display/onTap.h"
#include "game/display/page/sub/BattlePVPPage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CSlotVSPlayer> announced;

namespace {

/// Returns whether the player owns the maximum number of medals of their league.
bool hasAllMedals()
{
    // In the order of the league numbers: the key of the medal item, and the key of the value that
    // limits it.
    constexpr std::pair<const char*, const char*> leagues[] = {{"BronzeMedal", "MaxBronzeLeagueItem"},
                                                               {"SilverMedal", "MaxSilverLeagueItem"},
                                                               {"GoldMedal", "MaxGoldLeagueItem"}};
    const int league = GameData::player->league;
    // A league outside 1 to 3 has no medal to gain, so it counts as full and the popup appears.
    if (league < 1 || league > int(std::size(leagues))) return true;
    const auto& [medal, most] = leagues[league - 1];
    const auto owned = ItemData::getItemByKey(medal);
    // A player who has never had the medal may have no such item, which counts as 0. With a limit
    // of 500, 499 medals give false and 500 give true.
    return (owned ? owned->count : 0) >= Value::getInt(most);
}

/// How strong an opponent is compared with the player.
struct Tier {
    const char *name, *color;
};

// The opponent's idx chooses the tier: 1 is high, 2 middle and 3 low. Any other number falls back
// to entry 0, whose empty name makes Build hide the tag.
const Tier& tierOf(const BattlePlayer& opponent)
{
    static constexpr Tier tiers[] = {{"", "violet"},
                                     {"UI_CSLOT_VS_PLAYER_TEXT_TIER_HIGH", "red"},
                                     {"UI_CSLOT_VS_PLAYER_TEXT_TIER_MIDDLE", "gold"},
                                     {"UI_CSLOT_VS_PLAYER_TEXT_TIER_LOW", "green"}};
    return tiers[opponent.idx >= 1 && opponent.idx < int(std::size(tiers)) ? opponent.idx : 0];
}

} // namespace

CSlotVSPlayer::CSlotVSPlayer(const ArtNode& art) : Clip(art)
{
    onTap(instBtnBattle.btn, "btn_click1", [this] {
        InterDevice::call_google_analytics_send_eventTracker.update("PVP 전투", "Btn Click");
        if (!hasAllMedals()) return fight();
        // The battle goes on only if the player agrees. The wrapper is there because the popup may
        // answer when this card is already gone.
        DecidePopup::load(L::g("UI_BATTLE_ARENA_POPUP_TEXT_MSG_MAX_LEAGUE_RESOURCE"), whileAlive([this] { fight(); }));
    });
}

void CSlotVSPlayer::Build(const std::shared_ptr<BattlePlayer>& opponent)
{
    opponent_ = opponent;
    // A hidden card can't be tapped, which matters because fight uses opponent_ without a check
    // for null.
    visible = opponent != nullptr;
    if (!opponent) return;
    const Tier& tier = tierOf(*opponent);
    part<Panel>("instCard").setLook(std::string("card-") + tier.color);
    part<Panel>("instRibbon").setLook(std::string("ribbon-") + tier.color);
    const auto leader = HeroData::getModel(opponent->leader);
    auto& portrait = part<Bitmap>("instLeader");
    // Removes the previous opponent's portrait. Without this it would stay if the new opponent has
    // no leader, and might show until the new picture is loaded.
    portrait.setPicture(nullptr);
    // Without a known leader, the card shows a neutral background and the sign for nobody, and no
    // job icon.
    part<Panel>("instLeaderBg").setLook(leader ? CDrovutil::lookOnGrade("slot", leader->grade) : "slot-0");
    part<DisplayObject>("instNobody").visible = !leader;
    instIconJob.visible = leader != nullptr;
    if (leader) instIconJob.stopAt(CDrovutil::GetFrameIndexOnJob(leader->type));
    if (leader) ImageResource::show(portrait, "images", leader->image + "_frame", "png");
    part<TextField>("text_level").setText(L::g("UI_TEXT_LEVEL", opponent->level));
    part<TextField>("text_name").setText(opponent->name);
    part<TextField>("text_guild_name").setText(opponent->guild_name);
    part<TextField>("text_power").setText(StringUtil::commaInt(opponent->power));
    part<Panel>("instTier").visible = *tier.name;
    part<Panel>("instTier").setLook(std::string("tag-") + tier.color);
    part<TextField>("text_tier").setText(*tier.name ? L::g(tier.name) : "");
    // An opponent from another league has no rank in the player's league: show the opponent's points instead.
    const bool has_rank = opponent->rank > 0;
    // The caption and the number below depend on the same condition, so change them together: a
    // rank of 12 shows as a ranking, and a rank of 0 shows the ladder points.
    part<TextField>("text_standing")
        .setText(L::g(has_rank ? "UI_CSLOT_BUNDLE_BATTLE_RANK_TEXT_IMAGE_TEXT_RANKING"
                               : "UI_POPUP_ARENA_WIN_TEXT_MSG_CURRENT_POINT"));
    part<TextField>("text_rank").setText(StringUtil::commaInt(has_rank ? opponent->rank : opponent->ladder));
    instBtnBattle.Build(Battle::Arena);
}

void CSlotVSPlayer::fight() const
{
    // Checked here rather than before the popup, so both ways into a battle pass through it.
    if (GameData::player_pvp.IsEmptyAll())
        return SimplePopup::load(L::g("UI_PAGE_RAID_ENTER_TEXT_SIMPLE_POPUP_NO_HERO"));
    PvpLogic::rankingBattle(opponent_->id, BattlePVPPage::load);
}

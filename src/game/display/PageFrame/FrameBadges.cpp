/*
 * Fills the badges, countdowns and marks of the town's frame from the game's shared data. Build
 * subscribes to the countdowns and then runs each build method once; later, a countdown calls just
 * the method registered for it. Parts without a countdown, such as mail and quests, are refreshed
 * only by another Build. The build methods don't read each other's results, so their order is
 * free, and golden_plays_ is the only display state kept between calls. GameData::player has to be
 * set before Build.
 */
#include "game/display/PageFrame/FrameBadges.h"

#include <algorithm>

#include "game/Setting.h"
#include "game/control/GameVarControl.h"
#include "game/control/HeroTrainManager.h"
#include "game/data/AttackData.h"
#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/QuestData.h"
#include "game/data/RaidData.h"
#include "game/data/bean/Guild.h"
#include "game/data/bean/Player.h"
#include "game/data/model/EventModels.h"
#include "game/display/CDrovutil.h"
#include "game/display/PageFrame/ConquestBadge.h"
#include "game/logic/RaidLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

namespace {

constexpr std::uint32_t white = 0xFFFFFF;

// Sets the color on every call, so a highlighted field turns white again as soon as a caller names
// no color.
void write(TextField& field, const std::string& text, std::uint32_t color = white)
{
    field.setText(text);
    field.setColor(color);
}

} // namespace

// Keeps only a reference, so the frame has to outlive this object.
FrameBadges::FrameBadges(Clip& frame) : frame_(frame) {}

void FrameBadges::Build()
{
    watchCountdowns();
    buildActionPoints();
    buildRaid();
    buildEventFirst();
    buildGolden();
    buildPremium();
    buildBuffs();
    buildQuests();
    buildMail();
    buildNew();
    buildEvents();
    buildConquests();
}

/// Watches the countdowns again, because an answer of the server may have replaced the records that contain them.
void FrameBadges::watchCountdowns()
{
    // Drops the earlier registrations first. Otherwise each Build would add another set of
    // callbacks for the same countdowns.
    countdowns_.clear();
    const auto on = [this](Updater& countdown, void (FrameBadges::*build)()) {
        // The registration has to be stored, because it keeps the callback connected until the
        // next Build or the end of this object.
        countdowns_.push_back(countdown.watch({this, build}));
    };
    on(RaidLogic::mRaidTimer_0, &FrameBadges::buildRaid);
    on(RaidData::raid.update_remain, &FrameBadges::buildRaid);
    on(GameData::double_event.remain, &FrameBadges::buildBuffs);
    on(HeroTrainManager::getManager(), &FrameBadges::buildNew);
    on(GameData::player->ap_update_remain, &FrameBadges::buildActionPoints);
    on(GameData::player->event_remain, &FrameBadges::buildEventFirst);
    on(GameData::player->golden_remain, &FrameBadges::buildGolden);
    // A player may have no guild. The guild's buff shares its row with the double event, so both
    // countdowns lead to buildBuffs.
    if (GuildData::guild) on(GuildData::guild->buf_remain, &FrameBadges::buildBuffs);
    // Both countdowns of a conquest are watched, because its badge uses next_remain_updater before
    // the start and ing_remain while the conquest is running.
    for (const auto& schedule : {GameData::guildwar.chkGcqMain(), GameData::gcq3Main.chkGcqMain()}) {
        if (!schedule) continue;
        on(schedule->next_remain_updater, &FrameBadges::buildConquests);
        on(schedule->ing_remain, &FrameBadges::buildConquests);
    }
}

void FrameBadges::buildActionPoints()
{
    const Player& player = *GameData::player;
    text("instInf.text_ap").setText(StringUtil::outOf(player.ap, player.ap_max));
    const int left = player.ap_update_remain.count;
    // At 0 or below, the timer is hidden, so the text written into it next isn't seen.
    part("instInf.instApRemain").visible = left > 0;
    text("instInf.instApRemain.text_remain").setText(CDrovutil::ConvertTimeMinSecString(left));
}

/// Shows the raid's state for six seconds, then the remaining time for four seconds, and so on.
void FrameBadges::buildRaid()
{
    constexpr std::uint32_t ready = 0xFFFF00, running = 0xFF5A4A;

    const auto status = RaidData::getStatus();
    const bool prepares = status == Raid::Preparing;
    const bool may_fight = GameData::player->level >= GameData::levelFor("boss");
    // In any other raid state, or below the required level, the notice is hidden, and the text
    // still written into it goes unseen.
    part("instInf.instNoticeBossRaid").visible = may_fight && (prepares || status == Raid::Running);
    // The count can fall below 0, which would give a negative time, so it is raised to 0.
    const int left = std::max(0, RaidData::raid.update_remain.count);
    TextField& notice = text("instInf.instNoticeBossRaid.text_remain");
    // Goes by the last digit, so nothing has to be remembered between calls: 47 seconds show the
    // state in its own color, 43 show the time in white.
    if (left % 10 <= 3) return write(notice, CDrovutil::ConvertTimeString(left));
    write(notice, L::g(prepares ? "UI_FRAME_IMAGE_VIEW_BOSS_READY" : "UI_FRAME_IMAGE_VIEW_BOSS_PROGRESS"),
          prepares ? ready : running);
}

/// Shows the countdown to the next gift. The player can take the gift when the countdown has ended.
void FrameBadges::buildEventFirst()
{
    constexpr std::uint32_t can_be_taken = 0xF6FF00;

    const Player& player = *GameData::player;
    // A value of 0 or less hides the whole badge. Above 0, only 1 and 2 have a description of
    // their own, and other values leave the text as it was.
    part("insEventFirst").visible = player.event_chk > 0 && GameData::tutorialIsOver();
    TextField& description = text("insEventFirst.text_desc");
    if (player.event_chk == 1) description.setMarkup(L::g("UI_FRAME_IMAGE_EVENT_BG1_BACK_EVENT"));
    if (player.event_chk == 2) description.setMarkup(L::g("UI_FRAME_IMAGE_EVENT_BG2_BACK_EVENT"));
    const int left = player.event_remain.count;
    // This one condition drives the button, the mark, the text and the color, so they change
    // together at the moment the countdown reaches 0.
    const bool waits = left <= 0;
    frame_.part<Button>("insEventFirst.btn_reward").enable(waits);
    part("insEventFirst.waits").visible = waits;
    write(text("insEventFirst.text_remain"),
          waits ? L::g("UI_FRAME_TEXT_MSG_EVENT_FIRST_ABLE") : CDrovutil::ConvertTimeString(left),
          waits ? can_be_taken : white);
}

void FrameBadges::buildGolden()
{
    constexpr std::uint32_t can_be_taken = 0xFFF600;

    const Player& player = *GameData::player;
    part("insGoldenIcon").visible = player.golden_chk != 0 && GameData::tutorialIsOver();
    // Only a positive golden_chk has a countdown and can be ready. A negative one still shows the
    // icon, but with a time of 0 in white and without the effect.
    const int left = player.golden_chk > 0 ? player.golden_remain.count : 0;
    const bool waits = player.golden_chk > 0 && left <= 0;
    write(text("insGoldenIcon.text_remain"), CDrovutil::ConvertTimeString(std::max(0, left)),
          waits ? can_be_taken : white);
    Clip& effect = frame_.part("insGoldenIcon.effect");
    effect.visible = waits;
    // The countdown calls this method again and again, and playFrom(1) on each call would keep
    // throwing the effect back to its first frame. So it starts only when waits has just become
    // true.
    if (waits && !golden_plays_) effect.playFrom(1);
    if (!waits) effect.stop();
    golden_plays_ = waits;
}

/// Shows how many days are left of the player's premium packs, which bring gold every day.
void FrameBadges::buildPremium()
{
    constexpr int most = 99;

    std::string days;
    const Player& player = *GameData::player;
    // A pack counts one more while its reward field is above 0. With premium 6, premium_reward 1,
    // premium2 120 and premium_reward2 0, the text is "7  99", because 120 is cut to the most that
    // is shown. A pack that comes to 0 is left out, and without any pack the badge is hidden.
    for (const int left :
         {player.premium + (player.premium_reward > 0), player.premium2 + (player.premium_reward2 > 0)})
        if (left > 0) days += (days.empty() ? "" : "  ") + std::to_string(std::min(left, most));
    part("instPremium").visible = !days.empty() && GameData::tutorialIsOver();
    text("instPremium.text_remain").setText(days);
}

void FrameBadges::buildBuffs()
{
    // This number and the guild's buf_type are both animation frames of the same icon clip.
    constexpr int double_event_icon = 3;

    struct Buff {
        int icon, left;
    };
    std::vector<Buff> buffs;
    if (GameData::double_event.running()) buffs.push_back({double_event_icon, GameData::double_event.remain.count});
    if (GuildData::guild && GuildData::guild->buf_remain.count > 0)
        buffs.push_back({GuildData::guild->buf_type, GuildData::guild->buf_remain.count});
    part("instBufClip").visible = !buffs.empty() && GameData::tutorialIsOver();
    // There are two places and at most two buffs, which fill the places from the front. If only
    // the guild's buff is running, it takes instBuf1, and instBuf2 is hidden.
    for (std::size_t i = 0; i < 2; ++i) {
        const std::string entry = "instBufClip.instBuf" + std::to_string(i + 1);
        part(entry.c_str()).visible = i < buffs.size();
        if (i >= buffs.size()) continue;
        frame_.part<Clip>(entry + ".instIcon").stopAt(buffs[i].icon);
        text((entry + ".text_time").c_str()).setText(CDrovutil::ConvertTimeString(buffs[i].left));
    }
}

void FrameBadges::buildQuests()
{
    // At most one of the two marks is visible, and neither for any other value.
    const auto badge = QuestData::getCompleQuestExist();
    part("instQuestionMark").visible = badge == QuestData::RewardWaits;
    part("instExMark").visible = badge == QuestData::InProgress;
}

void FrameBadges::buildMail()
{
    const int unread = GameData::player->unread;
    part("insPost.instBgText").visible = unread > 0;
    text("insPost.text_post_be_count").setText(unread > 0 ? std::to_string(unread) : "");
}

/// Marks the buttons that lead to something new or ready for the player.
void FrameBadges::buildNew()
{
    // One set flag is enough, so a button that covers several kinds is marked as soon as any of
    // them has something new.
    const auto isNew = [](std::initializer_list<const char*> kinds) {
        return std::any_of(kinds.begin(), kinds.end(), [](const char* kind) { return GameVarControl::flag(kind); });
    };
    part("instHUD.effect_vip").visible = GameData::player->chkEnableVipIcon();
    part("instInf.effect_train").visible = HeroData::chkTrainComplete();
    part("instInf.effect_inven").visible = isNew({"Item", "Package", "EquipPiece", "HeroPiece", "Equip"});
    part("instInf.effect_hero").visible = isNew({"Hero"});
    part("effect_dictionary").visible = GameData::hero_event != nullptr;
    part("promotion_waits").visible = GameData::player->toast_reward <= 0;
}

void FrameBadges::buildEvents()
{
    part("instInf.instEventEffect").visible = GameData::tutorialIsOver() && !HeroData::pub_event_list.empty();
    part("instInf.instEventGacha").visible = GameData::player_gacha != nullptr;
    part("insEffect").visible =
        AttackData::chkEventDefenseAble(1) && GameData::player->level >= GameData::levelFor("event");
    // Depends on the section selected now, so Build has to run again after another section is
    // chosen.
    part("instInf.insEvent").visible = AttackData::eventIn(AttackData::mSelectSectionId) != nullptr;
}

/// Shows the badges of the guilds' conquest and of the personal conquest, if the player can take part. Only the edition
/// for the streaming platform (Ostrel) has conquests.
void FrameBadges::buildConquests()
{
    const Player& player = *GameData::player;
    // Both conquests share the conditions on the edition and the tutorial. Only the required level
    // differs, and it is looked up by the feature's name.
    const auto reaches = [&](const char* feature) {
        return Setting::IS_OSTREL && GameData::tutorialIsOver() && player.level >= GameData::levelFor(feature);
    };
    // The player's guild_id is checked first, so a guild record that is still loaded doesn't count
    // for a player without a guild.
    const auto guild = player.guild_id > 0 ? GuildData::guild : nullptr;
    const bool has_team = guild && guild->grade >= Guild::conquest_grade;
    const auto guilds = has_team && reaches("battle") ? GameData::guildwar.chkGcqMain() : nullptr;
    const auto players = reaches("gcq3") ? GameData::gcq3Main.chkGcqMain() : nullptr;
    // Each condition that fails above ends in a null schedule, which hides the badge. The local
    // variables hold the schedules during these calls, and Build doesn't keep the pointers.
    frame_.part<ConquestBadge>("instInf.instCQStatus").Build(guilds.get());
    frame_.part<ConquestBadge>("instInf.instCQ3Status").Build(players.get());
}

/*
 * Presents a won battle in timed steps. onActivated stores the result, fills in the texts and
 * rewards and hides stars and buttons; playStars then starts the stars and schedules both
 * showButtons and the reward cards. The steps run in later callbacks, so they read the stored
 * result_ and are wrapped in whileAlive where they depend on the popup. The cards have two
 * triggers, the timer and the closing of the popup, and the has_cards flag lets only the first one
 * open them.
 */
#include "game/display/popup/main/AttackWinPopup.h"

#include "game/Config.h"
#include "game/common/SoundControl.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/display/CDrovutil.h"
#include "game/display/Effect/PlayerLevelUpEffect.h"
#include "game/display/popup/main/ConnectPopup.h"
#include "game/display/popup/main/RewardSpecialPopup.h"
#include "game/display/popup/main/StageResultView.h"
#include "lib/StringUtil.h"
#include "platform/Animation.h"

const Announce<AttackWinPopup> announced{{.key = "attack_win", .width = 1050, .height = 720}};

namespace {

// Star length and the delay between two star starts, both in frames: three stars start at frames
// 0, 5 and 10.
constexpr int star_frames = 24, next_star = 5;
constexpr double cards_after = 2600; ///< milliseconds from the first star to the reward cards

std::string shortened(int gained)
{
    // A negative amount is shown as 0, not as a loss.
    return CDrovutil::ConvertTenThousand(std::max(0, gained));
}

} // namespace

void AttackWinPopup::onCreated()
{
    using namespace StageResultView;
    for (CSlotAssetBundle* bundle : {&instSlotBundle, &instSlotBundleMany}) {
        bundle->SetSprite(*this);
        bundle->count = CSlotAsset::Count::Gained;
    }
    for (Clip* star : stars)
        star->onFrame([star] {
            // Holds the star on its final frame; without this, the clip would play on.
            if (star->frame() == star_frames) star->stop();
        });
    onTap(btn_go_main, "btn_click1", [this] { goToTown(*this); });
    onTap(btn_retry, "btn_click1", [this] { goToAttack(*this, Config::ATTACKOPTION_RETRY); });
    for (Button* next : {&btn_next, &btn_complete})
        onTap(*next, "btn_click1", [this] { goToAttack(*this, Config::ATTACKOPTION_NEXT); });
    onTap(btn_ok, "btn_click1", [this] { goToAttack(*this, Config::ATTACKOPTION_ADV_DEFENCE); });
}

void AttackWinPopup::onActivated(BattleResult result)
{
    result_ = std::move(result);
    SoundControl::play("win");
    part<TextField>("text_message").setText(StageResultView::message(result_.battle));
    part<TextField>("text_exp").setText(shortened(result_.exp));
    part<TextField>("text_money").setText(shortened(result_.gold));
    part<TextField>("text_point").setText(shortened(result_.medal));
    buildEvent(AttackData::eventIn(result_.battle.place) != nullptr);
    buildReward(result_.reward.get());
    // The buttons stay hidden until showButtons picks the right ones, after the last star.
    for (Button* button : {&btn_go_main, &btn_retry, &btn_next, &btn_complete, &btn_ok}) button->visible = false;
    for (Clip* star : stars) star->visible = false;
    // The background effect is kept for a result with all three stars.
    effectBg.visible = result_.stars >= int(stars.size());
    // If the battle has brought a new level, its effect opens right after this popup and would hide the stars.
    afterFrames(
        1, whileAlive([this] { Effect::get<PlayerLevelUpEffect>()->whenGone(whileAlive([this] { playStars(); })); }));
}

void AttackWinPopup::onDeactivated()
{
    // If the player closes this popup before the reward cards appear, show them now, not during the next battle.
    cards_.cancel();
    // Does nothing if the cards have already been shown, because showCards clears the flag.
    showCards();
}

void AttackWinPopup::showCards()
{
    // Reads and clears the flag in one step, so a second call for the same result opens nothing.
    if (std::exchange(result_.has_cards, false)) open<RewardSpecialPopup>();
}

void AttackWinPopup::buildReward(const CReward* reward)
{
    constexpr double two_rows = 466, one_row = 492, middle = 525;
    const std::size_t things = reward ? reward->reward_list.size() : 0;
    // As many things as the small bundle has cells still fit there; one more moves the whole
    // reward to the large bundle.
    const bool are_many = things > instSlotBundle.cells().size();
    // The large bundle moves up when its things exceed half of its cells and so need a second row.
    instSlotBundleMany.y = things > instSlotBundleMany.cells().size() / 2 ? two_rows : one_row;
    // At most one bundle gets the reward. The other is built with null, so it doesn't keep things
    // from an earlier battle.
    instSlotBundle.Build(are_many ? nullptr : reward);
    instSlotBundleMany.Build(are_many ? reward : nullptr);
    for (CSlotAssetBundle* bundle : {&instSlotBundle, &instSlotBundleMany}) bundle->standAround(middle);
    part<TextField>("text_reward").visible = things > 0;
}

/// Shows the points that the battle has brought for the event. Battles of an event also have their own kind of stars.
void AttackWinPopup::buildEvent(bool is_event)
{
    part<DisplayObject>("instEvent").visible = result_.event_points > 0;
    part<TextField>("instEvent.text_points").setText("+" + StringUtil::commaInt(result_.event_points));
    for (Clip* star : stars) star->part<Panel>("inner.star").setLook(is_event ? "star-big-event" : "star-big");
}

void AttackWinPopup::playStars()
{
    // At least one star is played even if the result holds 0, and the upper limit keeps the index
    // within the three clips.
    const int count = std::clamp(result_.stars, 1, int(stars.size()));
    for (int i = 0; i < count; ++i)
        afterFrames(i * next_star, whileAlive([star = stars[i]] {
                        star->visible = true;
                        star->playFrom(1);
                    }));
    // Waits for the last star to finish: with two stars, that is 5 + 24 = 29 frames.
    afterFrames((count - 1) * next_star + star_frames, whileAlive([this] { showButtons(); }));
    // Counted in milliseconds from the start of the first star, so the number of stars doesn't
    // change the delay.
    cards_ = Clock::after(cards_after, [this] {
        // The cards must not cover the retry popup.
        get<ConnectPopup>()->whenGone(whileAlive([this] { showCards(); }));
    });
}

void AttackWinPopup::showButtons()
{
    const bool is_advanced = result_.battle.kind == Battle::Advanced;
    const bool is_last = result_.battle.number >= Config::MAX_STAGE_COUNT;
    const bool may_go_on = StageResultView::mayGoOn();
    stopAt(may_go_on ? 1 : 2);
    btn_ok.visible = is_advanced;
    btn_go_main.visible = !is_advanced;
    btn_retry.visible = !is_advanced && may_go_on;
    // On the last stage, btn_complete takes the place of btn_next; both have the same handler. An
    // advanced battle shows only btn_ok.
    btn_next.visible = !is_advanced && may_go_on && !is_last;
    btn_complete.visible = !is_advanced && may_go_on && is_last;
}

/*
 * Shows the heroes on offer, lets the player hire one or summon new ones, and plays the effects of
 * a summon. The result of a summon reaches `summoned`, which starts either the rare hero's effect
 * or the reveal one by one; both lead to `startAniSub` and then to the gauge's animation.
 * `is_summoning_` holds the gauges at their old counts until that animation ends. `initEffect` is
 * the common reset: it stops the clips, removes the hoods and clears the flag, so code that starts
 * an effect sets the flag after calling it.
 */
#include "game/display/page/sub/PubPage.h"

#include "game/Config.h"
#include "game/common/SoundControl.h"
#include "game/control/GameVarControl.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/model/EventModels.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/Effect/RareCardAppearEffect.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/popup/hero/HeroDetailPopup.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/logic/HeroLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<PubPage> announced{
    {.key = "pub", .level = 2, .back_to = "frame", .tracked_as = "신전 화면", .tracked_twice = true}};

namespace {

// The last place is revealed at frame 16, the one before it at 24, and so on to the first place at
// 56. `insEffectLoading` needs more frames than that, because its last frame ends the arrival
// instead of revealing a hero.
constexpr int first_unveiled = 16, ///< frame of `insEffectLoading` in which the first hero is revealed
    between_two = 8;               ///< frames between two revealed heroes
constexpr int places = 6, help = 12;

/// An animation that shows how a gauge has changed. The server chooses the animation by its `code`.
struct GaugeShow {
    int code;
    const char* clip;
};

// A new entry needs a clip of that name on the page, since `onCreated` and `initEffect` fetch each
// of these parts.
constexpr GaugeShow gauge_shows[] = {
    {5, "insEffectF1"}, {10, "insEffectFGet1"}, {15, "insEffectR1"}, {20, "insEffectRGet1"}};

/// Calls `summon`, which replaces the heroes on offer. First asks the player for confirmation if the player would lose
/// a rare hero, or heroes from a rare summon.
void confirmReplacingOffers(std::function<void()> summon)
{
    const PlayerHero& offers = GameData::player_hero;
    if (offers.chkRareHero())
        DecidePopup::load(L::g("UI_PUB_TEXT_SIMPLE_POPUP_SUMMON_WARNING"), std::move(summon));
    else if (std::ranges::count(offers.pub, 0) < places && GameVarControl::flag("rare_summons"))
        DecidePopup::load(L::g("UI_PUB_TEXT_SIMPLE_POPUP_SUMMON_WARNING_ALL"), std::move(summon));
    else
        summon();
}

} // namespace

void PubPage::load()
{
    HeroLogic::doReqPubEvent([] { open<PubPage>(); });
}

void PubPage::onCreated()
{
    summons_ = HeroLogic::has_summoned.watch([this](int effect) { summoned(effect); });
    // The list counts places from 0 but `hire` from 1, so the first place is sent as 1.
    onTap(btn_hire, "get_some", "hire", [this] { HeroLogic::hire(instSlotBundle.GetCurSelectSlotIndex() + 1); });
    onTap(btn_mid.btn, "btn_click1", "recruit2", [] { confirmReplacingOffers(HeroLogic::recruitFriend); });
    onTap(btn_rare.btn, "btn_click1", "recruit3", [this] { summonRare(); });
    onTap(btn_help, "btn_click1", [] { Popup::open<FuncDescPopup>(help); });
    onTap(instSlotHeroCur, "btn_click1", "hero_detail",
          [this] { HeroDetailPopup::load(instSlotBundle.GetCurSelectHeroModel()); });
    instSlotBundle.chosen = [this] { buildHero(); };
    instSlotSkillBundle.SetSprite(*this);

    insEffectLoading.onFrame([this] {
        if (insEffectLoading.playing()) unveil(insEffectLoading.frame());
    });
    // A tap skips the rest of the arrival: `startAniSub` takes off the remaining hoods at once and
    // goes on to the gauge.
    insEffectLoading.onClick([this] { startAniSub(); });
    for (const auto& [code, clip] : gauge_shows) {
        Clip& show = part(clip);
        show.onFrame([this, &show] {
            // Waits for the last frame of a playing clip. `initEffect` then hides the clip, and
            // the gauges take on their new counts.
            if (!show.playing() || show.frame() < show.frames()) return;
            initEffect();
            updatePieceCount();
        });
    }
}

void PubPage::onActivated()
{
    // Must come before `onChanged`, which leaves the gauges alone while `is_summoning_` is set.
    initEffect();
    onChanged();
    // If one of the heroes on offer is rare, choose that hero, as `summoned()` does.
    if (const auto rare = GameData::player_hero.rareHero())
        instSlotBundle.choose(*rare);
    else
        instSlotBundle.chooseFirst();
}

void PubPage::onChanged()
{
    const auto vip = GameData::getVip();
    text_title.setText(vip ? vip->pub_view_msg : "");
    const auto& offers = GameData::player_hero.pub;
    const auto count = std::count_if(offers.begin(), offers.end(), [](int hero_id) { return hero_id > 0; });
    text_hero_count.setText(std::to_string(count) + "/" + std::to_string(offers.size()));
    buildEvent();
    buildSummons();
    btn_help.enable(TutorialLogic::chkTutorial("pub_help"));
    instSlotBundle.BuildOnHeroModel();
    // During a summon the new counts are held back, so that the gauge doesn't jump ahead of its
    // animation. The end of the effects updates it.
    if (!is_summoning_) updatePieceCount();
}

void PubPage::buildEvent()
{
    text_friend_point.setText(StringUtil::commaInt(FriendData::playerMirrin.friend_point));
    const auto event = HeroData::pub_event_list.empty() ? nullptr : HeroData::pub_event_list.front();
    instNoEvent.visible = !event;
    instEvent.visible = event != nullptr;
    // Without an event the list of ids is empty, so the loop below hides all the frames. Ids
    // beyond the number of frames are ignored.
    const auto ids = event ? StringUtil::split(event->hero_ids, ",") : std::vector<std::string>();
    for (std::size_t i = 0; i < insSimpleHero.size(); ++i) {
        insSimpleHero[i]->visible = i < ids.size();
        insSimpleHero[i]->Build(i < ids.size() ? std::atoi(ids[i].c_str()) : 0);
    }
    // Each digit has its own clip, in which frame 1 is the digit 0. A rate of 75 hides the
    // hundreds and stops the others at frames 8 and 6; 100 stops the three at 2, 1 and 1. The
    // clamp keeps the hundreds at 0 or 1.
    const int rate = event ? std::clamp(int(event->value), 0, 100) : 0;
    insRate0.visible = rate >= 100;
    insRate0.stopAt(rate / 100 + 1);
    insRate1.stopAt(rate / 10 % 10 + 1);
    insRate2.stopAt(rate % 10 + 1);
}

void PubPage::buildSummons()
{
    const PlayerHero& used = GameData::player_hero;
    const int free_rare = Value::getInt("MaxRecruitFree"), free_friend = Value::getInt("MaxFriendRecruitFree");
    // The first number is what remains of the free summons: with 1 used out of 3, the button gets
    // 2 and 3.
    btn_rare.SetText(free_rare - used.recruit_count, free_rare, ItemData::getItemCountByKey(Config::RECRUIT3_ITEM_KEY));
    btn_mid.SetText(free_friend - used.friend_recruit_count, free_friend, used.friendSummons(),
                    Value::getInt("ValueReqFriendSummon"));
}

void PubPage::buildHero()
{
    const auto model = instSlotBundle.GetCurSelectHeroModel();
    // While places are hooded, a missing model doesn't mean that nobody is there, so the empty
    // picture waits until the last hood is gone. The hire button waits too, even if a hero is
    // already chosen.
    instMCEmptyHero.visible = !model && instSlotBundle.hooded() == 0;
    for (DisplayObject* about :
         std::initializer_list<DisplayObject*>{&instSlotHeroCur, &instUIStats, &instSlotSkillBundle})
        about->visible = model != nullptr;
    btn_hire.visible = text_choice.visible = model && instSlotBundle.hooded() == 0;
    const auto own = model ? HeroData::getHero(model->id) : nullptr;
    // The order matters: `own` is null for a hero the player doesn't have, and its `enhance` may
    // be read only after that test. The last text is for an owned hero who has reached
    // `max_enhance`.
    text_choice.setText(!own                                ? L::g("UI_PUB_PAGE_TEXT_CHOICE")
                        : own->enhance < model->max_enhance ? L::g("UI_HERO_REBIRTH_TEXT_RESULT_IS_OWNED", model->name)
                                                            : L::g("UI_CONST_MESSAGE_TEXT_MSG_max_enhance_hero2"));
    instSlotHeroCur.BuildOnHeroModel(model);
    instUIStats.BuildOn(model);
    instSlotSkillBundle.Build(model);
}

void PubPage::updatePieceCount()
{
    insGauge1.Build(GameData::player_hero.friend_count, Value::getInt("MaxFriendSummonReward"), 1);
    insGauge2.Build(GameData::player_hero.rare_count, Value::getInt("MaxRareSummonReward"), 2);
}

/// Shows the new heroes after a summon. If one of them is rare, plays an animation for this hero, then selects the
/// hero in the list. Otherwise reveals all heroes one by one.
void PubPage::summoned(int effect)
{
    // Kept in a member because `effectSub` needs it only after the heroes have arrived, several
    // callbacks later.
    effectType = effect;
    is_summoning_ = true;
    if (const auto rare = GameData::player_hero.rareHero())
        Effect::open<RareCardAppearEffect>(rare, whileAlive([this, rare] {
                                               instSlotBundle.choose(*rare);
                                               startAniSub();
                                           }));
    else
        startAniLoadingGet();
}

void PubPage::startAniLoadingGet()
{
    initEffect();
    // `initEffect` has just cleared the flag that `summoned` set, so it is set again. The hoods
    // also have to follow the reset, which removes them.
    is_summoning_ = true;
    instSlotBundle.hood(places);
    insEffectLoading.visible = true;
    insEffectLoading.playFrom(1);
}

/// Reveals the heroes one by one, from the last place to the first. Each revealed hero is chosen, so the first place is
/// chosen at the end.
void PubPage::unveil(int frame)
{
    if (frame == insEffectLoading.frames()) return startAniSub();
    // Gives the number of places that should still be hooded: 5 at frame 16, 4 at frame 24, 0 at
    // frame 56. Frames 17 to 23 give 5 again, and the comparison with `hooded()` below drops them,
    // so the sound plays once per hero. If a frame is skipped, the next one catches up. Earlier
    // frames need their own test, because the division rounds towards zero and frame 15 would give
    // 5 as well.
    const int hooded = places - 1 - (frame - first_unveiled) / between_two;
    if (frame < first_unveiled || hooded < 0 || hooded >= instSlotBundle.hooded()) return;
    SoundControl::play("btn_click2");
    instSlotBundle.hood(hooded);
}

void PubPage::startAniSub()
{
    initEffect();
    effectSub();
}

/// Plays the animation that has the code `effectType`, if there is one.
void PubPage::effectSub()
{
    const auto known = std::find_if(std::begin(gauge_shows), std::end(gauge_shows),
                                    [this](const GaugeShow& show) { return show.code == effectType; });
    // With no animation to wait for, the gauges are updated here; otherwise the end of the clip
    // does it.
    if (known == std::end(gauge_shows)) return updatePieceCount();
    is_summoning_ = true;
    Clip& show = part(known->clip);
    show.visible = true;
    show.playFrom(1);
}

void PubPage::initEffect()
{
    is_summoning_ = false;
    instSlotBundle.hood(0);
    const auto end = [](Clip& show) {
        show.visible = false;
        show.stopAt(1);
    };
    end(insEffectLoading);
    for (const auto& [code, clip] : gauge_shows) end(part(clip));
}

bool PubPage::isBusy() const
{
    // Looks at the clips rather than at `is_summoning_`, so `initEffect` ends the busy state by
    // hiding them.
    return insEffectLoading.visible ||
           std::any_of(std::begin(gauge_shows), std::end(gauge_shows), [this](const auto& show) {
               const auto* clip = findPart(show.clip);
               return clip && clip->visible;
           });
}

void PubPage::summonRare()
{
    // Compares the summons already used with the limit: with a limit of 1, the summon is free at a
    // count of 0 and takes the other path from 1 on.
    const bool is_free = GameData::player_hero.recruit_count < Value::getInt("MaxRecruitFree");
    confirmReplacingOffers(is_free ? [] { HeroLogic::recruitRare(); } : HeroLogic::recruitRecruit3Check);
}

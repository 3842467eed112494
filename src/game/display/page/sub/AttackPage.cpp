#include "game/display/page/sub/AttackPage.h"

#include <algorithm>

#include "game/Config.h"
#include "game/common/data/ImageResource.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/EventDefense.h"
#include "game/data/bean/Player.h"
#include "game/data/model/ItemModel.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/CDrovutil.h"
#include "game/display/Effect/SwapInDefenceEffect.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/pop/DefencePage.h"
#include "game/display/page/sub/LevelupDialogPage.h"
#include "game/display/page/sub/WorldPage.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/FastAttackPopup.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/StageEvents.h"
#include "lib/L.h"
#include "lib/StringUtil.h"
#include "platform/Animation.h"

const Announce<AttackPage> announced{
    {.key = "attack", .level = 2, .back_to = "frame", .tracked_as = "디펜스 진입 전 화면", .tracked_twice = true}};

namespace {

constexpr int stars_for_elite = 30, stars_for_advanced = 60;
constexpr int first_advanced_area = 2; ///< number of the first area whose sections have advanced battles
constexpr int curtain_frames = 24;     ///< animation frames from the tap to the request; the curtain closes meanwhile

constexpr double map_left = 447, map_right = 1189;
/// The clouds over the locked battles begin at the x coordinate `borders[n]`, where n is the number of open battles.
constexpr double borders[] = {map_left, 527, 611, 678, 722, 801, 873, 945, 1006, 1077, map_right};
/// Like `borders`, for the advanced modes.
constexpr double mode_borders[] = {map_left, 632, 817, 1002, map_right};

struct Cost {
    const char* icon;
    int amount;
    bool is_gold = false;
};

int potionPrice()
{
    const auto model = ItemData::getItemModelByKey(Config::AP_POTION_KEY);
    return model ? ItemData::getPrice(*model) : 0;
}

/// Returns the price of a battle: action points if the player has enough, otherwise potions, otherwise gold (`cash`).
Cost costOf(int points, int potions)
{
    // During the tutorial, the player can always pay with points.
    if (!GameData::tutorialIsOver()) points = std::min(points, GameData::player->ap);
    if (GameData::player->ap >= points) return {"icon-ap", points};
    if (ItemData::getItemCountByKey(Config::AP_POTION_KEY) >= potions) return {"item-potion", potions};
    return {"icon-cash", potionPrice() * potions, true};
}

/// Opens the curtain that has covered the page since the player started a battle. Also called after a refusal, because
/// the curtain would hide the server's message.
void openCurtain()
{
    if (const auto curtain = Effect::get<SwapInDefenceEffect>()) curtain->reStart();
}

void begin(const Battle& battle, const Element& script, const Element& heroes)
{
    if (!GameData::tutorialIsOver())
        if (const auto attack = Page::find<AttackPage>()) GameView::unloadPage(*attack);
    Page::open<DefencePage>(battle, script, heroes);
}

} // namespace

/// Opens the page. If the tables don't contain the section, opens the world map instead.
void AttackPage::load(int option)
{
    if (const auto section = AttackData::getSectionModel(AttackData::mSelectSectionId))
        open<AttackPage>(section, option);
    else
        Page::open<WorldPage>();
}

void AttackPage::onCreated()
{
    for (int i = 0; i < stages_of_tab; ++i)
        flags[i]->picked = [this, i] {
            int& chosen = curTab == Advanced ? mSelectAhIdx : mCurStageIdx;
            const int number = (curTab == Elite ? stages_of_tab : 0) + i + 1;
            // During the tutorial, the player can't choose another battle, because the guide describes the monsters of
            // the current battle.
            if (number == chosen || !TutorialLogic::mayTap("after_tutorial")) return;
            chosen = number;
            if (curTab != Advanced) number_ = i + 1;
            onChanged();
        };
    tabs.onChosen([this](int tab) { chooseTab(Tab(tab)); });
    onTap(btn_start, "btn_click1", "battle", [this] { start(); });
    onTap(btn_quick, "btn_click1", [this] { startQuickly(); });
    onTap(part("btn_help"), "btn_click1", [] { Popup::open<FuncDescPopup>(1); });
    instSlotBundleStageReward.SetSprite(*this);
    instStars.rewards.SetSprite(*this);
    for (std::size_t i = 0; i < monsters_.size(); ++i) {
        auto& place = part<Clip>("insMonPos" + std::to_string(i + 1));
        place.part<Button>("btn").onClick([this, &place, i] { monster_tooltip_->Show(place, *monsters_[i]); });
    }
    monster_tooltip_ = Classes::make<CTooltipMonster>();
    monster_tooltip_->SetAddToMC(*this);
    on(On::Press, [this] { monster_tooltip_->Hide(); });
}

void AttackPage::onActivated(std::shared_ptr<const SectionModel> section, int option)
{
    section_ = std::move(section);
    progress_ = AttackData::getSection(section_->id);
    mSelectAhIdx = progress_ ? std::clamp(progress_->lastAhIdx(), 1, modes) : 1;
    const int before = mCurStageIdx;
    choose(option);
    points_refill_ = GameData::player->ap_update_remain.watch([this] { updateApRemain(); });
    onChanged();
    offerWorldMap(option == Config::ATTACKOPTION_NEXT && (mCurStageIdx == before || openFlags() == 0));
}

/// Chooses a tab and a battle when the page opens. `option` says which, for example the next battle, or the tab with
/// the advanced modes.
void AttackPage::choose(int option)
{
    if (option == Config::ATTACKOPTION_ADV_DEFENCE) return void(curTab = Advanced);
    const bool elite_is_open = progress_ && progress_->chkAbleElite() >= stars_for_elite;
    if (option == Config::ATTACKOPTION_NONE) {
        mCurStageIdx = (progress_ ? progress_->getLastStageIdx() : 0) + 1;
        if (!elite_is_open) mCurStageIdx = std::min(mCurStageIdx, stages_of_tab);
    }
    // The next battle can be an elite battle that is still locked. The page then shows what the player needs to open
    // it.
    if (option == Config::ATTACKOPTION_NEXT) ++mCurStageIdx;
    if (option == Config::ATTACKOPTION_NONE || option == Config::ATTACKOPTION_NEXT) {
        mCurStageIdx = std::clamp(mCurStageIdx, 1, std::max(1, section_->stage_count));
        curTab = mCurStageIdx > stages_of_tab ? Elite : Normal;
        number_ = (mCurStageIdx - 1) % stages_of_tab + 1;
    }
}

/// Changes the tab but keeps the battle's number. If that battle is locked, chooses the last open battle. If the whole
/// tab is locked, chooses the locked battle.
void AttackPage::chooseTab(Tab tab)
{
    // During the tutorial, the other tabs stay closed, because the arrow points at a normal battle.
    if (tab != Normal && !TutorialLogic::mayTap("after_tutorial")) return onChanged();
    curTab = tab;
    const int open = openFlags() > 0 ? openFlags() : stages_of_tab;
    if (tab != Advanced) mCurStageIdx = (tab == Elite ? stages_of_tab : 0) + std::min(number_, open);
    onChanged();
}

void AttackPage::onChanged()
{
    progress_ = AttackData::getSection(section_->id);
    buildTabs();
    buildEvent();
    buildMap();
    buildFlags();
    buildStage();
    buildCost();
    updateApRemain();
    instStars.visible = curTab != Advanced;
    part<DisplayObject>("instAdvInfo").visible = part<Button>("btn_help").visible = curTab == Advanced;
    if (curTab != Advanced) instStars.Build(*section_, progress_.get(), curTab == Elite, event() != nullptr);
}

void AttackPage::buildTabs()
{
    tabs.choose(curTab);
    part<Button>("tabs.btn_adv").enable(section_->area_id >= first_advanced_area);
}

/// If the section has an event, shows the event's name and description. The player's points and rank then replace the
/// tab for advanced modes.
void AttackPage::buildEvent()
{
    const auto here = event();
    part<Clip>("insTitleBar").stopAt(here ? 2 : 1);
    part<TextField>("text_desc")
        .setText(here ? here->name : L::g("UI_PAGE_ATTACK_TEXT_MSG_CHATPER", section_->area_id, section_->name));
    part<DisplayObject>("tabs.btn_adv").visible = !here;
    part<DisplayObject>("instEvent").visible = part<DisplayObject>("instEventDesc").visible = here != nullptr;
    if (!here) return;
    const auto standing = AttackData::getEventPlayer(here->id);
    const int rank = standing ? standing->rank : 0;
    part<TextField>("instEventDesc.text_event_desc").setText(here->detail);
    part<TextField>("instEvent.text_event_point").setText(StringUtil::commaInt(standing ? standing->point : 0) + " P");
    part<TextField>("instEvent.text_event_rank")
        .setText(rank > 0 ? L::g("UI_PAGE_ATTACK_TEXT_MSG_EVENT_RANK", rank) : "");
}

int AttackPage::openFlags() const
{
    if (!progress_) return curTab == Normal ? 1 : 0;
    if (curTab == Advanced)
        return progress_->getCurStar() >= stars_for_advanced ? std::clamp(progress_->lastAhIdx(), 1, modes) : 0;
    const int cleared = progress_->getLastStageIdx();
    if (curTab == Normal) return std::min(cleared + 1, stages_of_tab);
    if (cleared < stages_of_tab) return 0;
    return std::min(cleared - stages_of_tab + (progress_->chkAbleElite() >= stars_for_elite), stages_of_tab);
}

/// Covers the locked battles with clouds.
void AttackPage::buildMap()
{
    const int open = openFlags();
    const double border = curTab == Advanced ? mode_borders[open] : borders[open];
    coverMask.resize({border - map_left, 0, map_right - border, coverMask.height()});
    incCoverBar.x = border;
    incCoverBar.visible = border > map_left && border < map_right;
    ImageResource::show(mapPos, "images", section_->map_image.empty() ? section_->image : section_->map_image);

    stopAt(curTab == Advanced ? 2 : 1); // the advanced modes have their own layout
    const bool locked = open == 0;
    lbl_empty_text.visible = part<DisplayObject>("instEmpty").visible = locked;
    lbl_empty_text.setText(L::g(curTab == Advanced ? "UI_PAGE_ATTACK_TEXT_SIMPLE_POPUP_NEED_30_STAR"
                                                   : "UI_PAGE_ATTACK_IMAGE_NOTICE_NEED_TO_ELITE"));
}

void AttackPage::buildFlags()
{
    const auto& stages = curTab == Advanced ? section_->ah_stage_map : section_->stage_map;
    const int first = curTab == Elite ? stages_of_tab : 0, chosen = curTab == Advanced ? mSelectAhIdx : mCurStageIdx;
    for (int i = 0; i < stages_of_tab; ++i) {
        const auto stage = stages.find(first + i + 1);
        FlagSlot& flag = *flags[i];
        flag.visible = stage != stages.end() && (curTab != Advanced || i < modes);
        if (flag.visible) flag.Build(*stage->second, progress_.get(), stage->first == chosen, event() != nullptr);
    }
}

Battle AttackPage::battle() const
{
    return curTab == Advanced ? Battle{Battle::Advanced, section_->id, mSelectAhIdx}
                              : Battle{Battle::Stage, section_->id, mCurStageIdx};
}

const StageModel* AttackPage::stage() const
{
    const auto& stages = curTab == Advanced ? section_->ah_stage_map : section_->stage_map;
    const auto found = stages.find(curTab == Advanced ? mSelectAhIdx : mCurStageIdx);
    return found == stages.end() ? nullptr : found->second.get();
}

void AttackPage::buildStage()
{
    const StageModel* chosen = stage();
    instSlotBundleStageReward.Build(chosen ? chosen->display_reward.get() : nullptr);
    buildMonsters(chosen ? *chosen : StageModel());
    part<TextField>("text_stage").setText(battle().name());
    // If the player can't start this battle yet, `instClosed` makes the start button look disabled. A tap on the button
    // still explains why.
    part<DisplayObject>("instClosed").visible = openFlags() == 0;
    btn_quick.visible = curTab != Advanced;
    btn_quick.enable(progress_ && progress_->stars(mCurStageIdx) > 0);
}

void AttackPage::buildMonsters(const StageModel& stage)
{
    const int ids[] = {stage.mon1, stage.mon2, stage.mon3, stage.mon4};
    for (std::size_t i = 0; i < monsters_.size(); ++i) {
        auto& place = part<Clip>("insMonPos" + std::to_string(i + 1));
        monsters_[i] = ids[i] > 0 ? AttackData::getMonsterModel(ids[i]) : nullptr;
        place.visible = monsters_[i] != nullptr;
        if (monsters_[i])
            ImageResource::show(place.part<Bitmap>("pos"), "images", "monster/" + monsters_[i]->image, "png");
    }
}

std::shared_ptr<EventDefense> AttackPage::event() const
{
    return AttackData::eventIn(section_->id);
}

void AttackPage::buildCost()
{
    const auto here = event();
    const Cost cost = curTab == Advanced ? costOf(Value::getInt("ValueAttackAhAp"), Config::USE_ATTACK_POTION_AH)
                      : here             ? costOf(here->use_ap, here->use_potion)
                                         : costOf(GameData::getAttackUseAp(), Config::USE_ATTACK_POTION);
    btn_start.setLook(cost.is_gold ? "special" : "attack");
    part<Panel>("start_icon").setLook(cost.icon);
    part<TextField>("start_count").setText(StringUtil::commaInt(cost.amount));
    price_ = cost.is_gold ? cost.amount : 0;
}

void AttackPage::updateApRemain()
{
    const Player& player = *GameData::player;
    const int left = player.ap_update_remain.count;
    part<TextField>("text_ap").setText(StringUtil::outOf(player.ap, player.ap_max));
    part<TextField>("text_remain").setText(left > 0 ? CDrovutil::ConvertTimeMinSecString(left) : "");
}

/// Suggests the world map to a player who can move to the next section. `has_no_next`: whether the player has no next
/// battle in the current section.
void AttackPage::offerWorldMap(bool has_no_next)
{
    constexpr int scout = 179;

    const int last = GameData::player->last_section;
    const auto newest = AttackData::getSection(last);
    const bool has_begun = newest && (newest->getCurStar() > 0 || newest->GetValidTowerCount() > 0);
    if (section_->id != last - 1 || !progress_ || has_begun || (newest && !has_no_next)) return;
    LevelupDialogPage::load(
        scout, {L::g("UI_PAGE_ATTACK_TEXT_SIMPLE_POPUP_GO_TO_WORLDMAP", section_->area_id, section_->name)},
        [] { Page::open<WorldPage>(); }, true);
}

/// If the page's event is over, leaves the page and returns true. The town then informs the player.
bool AttackPage::leaveEndedEvent()
{
    const auto here = event();
    if (!here || here->event_remain.count > 0) return false;
    close();
    return true;
}

/// Closes the curtain over the page, then requests the battle from the server.
void AttackPage::start()
{
    if (leaveEndedEvent()) return;
    if (openFlags() == 0) return SimplePopup::load(lbl_empty_text.text());
    Effect::open<SwapInDefenceEffect>();
    const auto request = [battle = battle(), price = price_] {
        if (battle.kind == Battle::Stage) StageEvents::played(battle.place, battle.number);
        AttackLogic::defenceStart(battle, price, openCurtain, begin);
    };
    afterFrames(curtain_frames, whileAlive(request)); // the player may be back at the title screen by then
}

void AttackPage::startQuickly()
{
    constexpr int all_stars = 3;

    if (leaveEndedEvent()) return;
    if (!progress_ || progress_->stars(mCurStageIdx) < all_stars)
        return SimplePopup::load(L::g("UI_PAGE_ATTACK_TEXT_SIMPLE_POPUP_NEED_3_STAR_ON_STAGE"));
    if (!GameData::levelChk("fast")) return;
    const auto open = [battle = battle()] { Popup::open<FastAttackPopup>(battle); };
    const int highest = Value::getInt("MaxPlayerLevel");
    if (GameData::player->level < highest - 1) return open();
    DecidePopup::load(L::g("UI_PAGE_ATTACK_TEXT_DECIDE_POPUP_CANT_EXP_ON_MAX_LEVEL", highest), open);
}

/*
 * Shows the result of a lost battle together with one piece of advice, and turns that advice into
 * navigation. onActivated stores the step in advice_ and derives the badge, the hero button's
 * label and the visible buttons from it and from the battle. The button handlers read advice_
 * later, to open the matching page with the hero, tower place or piece of equipment already
 * chosen.
 */
#include "game/display/popup/main/AttackLosePopup.h"

#include "game/Config.h"
#include "game/common/SoundControl.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/HeroEquipPage.h"
#include "game/display/page/sub/HeroRebirthPage.h"
#include "game/display/page/sub/PubPage.h"
#include "game/display/page/sub/TrainPage.h"
#include "game/display/popup/main/EnhancePopup.h"
#include "game/display/popup/main/SelectTowerTypePopup.h"
#include "game/display/popup/main/StageResultView.h"
#include "lib/L.h"

const Announce<AttackLosePopup> announced{{.key = "attack_lose"}};

namespace {

/// Returns the name of the badge on the button that the player should tap to follow the advice.
std::string markOf(Advice::Kind kind)
{
    using enum Advice::Kind;
    // The kinds that break out of the switch share the badge at the end. The empty name for
    // CastSkills equals none of the three badge names, so no badge is shown.
    switch (kind) {
    case CastSkills:
        return "";
    case Collect:
    case Read:
    case Train:
    case Tower:
        return "mark_train";
    case Forge:
        return "mark_equip";
    case Gift:
    case Summon:
    case Place:
    case Replace:
    case Wear:
    case Rebirth:
        break;
    }
    return "mark_way";
}

} // namespace

void AttackLosePopup::onCreated()
{
    using namespace StageResultView;
    onTap(btn_go_main, "btn_click1", [this] { goToTown(*this); });
    onTap(btn_retry, "btn_click1", [this] { goToAttack(*this, Config::ATTACKOPTION_RETRY); });
    onTap(part("btn_next"), "btn_click1", [this] { goToAttack(*this, Config::ATTACKOPTION_NEXT); });
    onTap(btn_ok, "btn_click1", [this] { goToAttack(*this, Config::ATTACKOPTION_ADV_DEFENCE); });
    onTap(btn_go_hero, "btn_click1", [this] { goToHero(); });
    onTap(part("instWay.btn_go_pub"), "btn_click1", [this] {
        close();
        PubPage::load();
    });
    onTap(part("instWay.btn_go_quest"), "btn_click1", [this] { goTo("quest"); });
    onTap(part("btn_go_train"), "btn_click1", [this] {
        close();
        // Advice without a hero still leads to the training page, just with no hero chosen.
        Page::open<TrainPage>(advice_.hero ? std::optional(advice_.hero->hero_id) : std::nullopt);
    });
    onTap(part("btn_go_equip"), "btn_click1", [this] { goToForge(); });
}

void AttackLosePopup::onActivated(BattleResult result)
{
    SoundControl::play("lose");
    part<TextField>("text_message").setText(StageResultView::message(result.battle));
    part<TextField>("text_exp").setText(StageResultView::amount(result.exp));
    part<TextField>("text_money").setText(StageResultView::amount(result.gold));
    part<TextField>("text_point").setText(StageResultView::amount(result.medal));
    // Until the tutorial is over, the step has only a fixed text; its other fields keep their
    // defaults.
    advice_ = GameData::tutorialIsOver() ? Advice::afterDefeatAt(result.battle.place)
                                         : Advice::Step{.text = L::g("UI_POPUP_ATTACK_LOSE_TEXT_DESC_HELP_MESSAGE_02")};
    part<TextField>("text_advice").setText(advice_.text);
    // Compares by content, since markOf returns a std::string, and shows at most one badge.
    for (const char* mark : {"mark_way", "mark_train", "mark_equip"})
        part<DisplayObject>(mark).visible = mark == markOf(advice_.kind);
    part<Clip>("instWay").stopAt(advice_.kind == Advice::Kind::Summon ? 2 : advice_.kind == Advice::Kind::Gift ? 3 : 1);
    // Tests the place before the kind, in the same order as goToHero, so the label matches where
    // the button leads.
    btn_go_hero.setLabel(L::g(advice_.place > 0                       ? "UI_FRAME_TEXT_TOWER_SELECT_INFO"
                              : advice_.kind == Advice::Kind::Rebirth ? "UI_HERO_IMAGE_BTN_DISABLE_REBIRTH"
                                                                      : "UI_FRAME_IMAGE_BTN_NORMAL_HERO"));
    const bool is_advanced = result.battle.kind == Battle::Advanced;
    const auto progress = AttackData::getSection(result.battle.place);
    // Stars on the following stage mean that it has been won before: after a defeat at stage 4,
    // stars at stage 5 select frame 2. Without progress data for the section, this is false.
    const bool knows_next = !is_advanced && progress && progress->stars(result.battle.number + 1) > 0;
    const bool may_go_on = StageResultView::mayGoOn();
    // mayGoOn outranks the rest: if it is false, frame 3 is used even when the next stage is
    // known.
    stopAt(!may_go_on ? 3 : knows_next ? 2 : 1);
    btn_ok.visible = is_advanced;
    btn_go_main.visible = !is_advanced;
    btn_retry.visible = !is_advanced && may_go_on;
}

void AttackLosePopup::goToHero()
{
    // A tower place takes priority over the hero page, whatever the kind of advice.
    if (advice_.place > 0) return goToTower();
    // The hero page is loaded first, and the rebirth or equipment page is then opened from there.
    goTo("hero");
    if (advice_.kind == Advice::Kind::Rebirth) HeroRebirthPage::load(advice_.hero);
    if (advice_.kind == Advice::Kind::Wear) Page::open<HeroEquipPage>(advice_.hero);
}

void AttackLosePopup::goToTower()
{
    // Read before goToTown, which can change the selected section; the advised place is only
    // meaningful in the section that was lost.
    const int lost_section = AttackData::mSelectSectionId;
    StageResultView::goToTown(*this);
    // The town shows another section if the event of the lost one has just ended.
    if (AttackData::mSelectSectionId == lost_section) Popup::open<SelectTowerTypePopup>(advice_.place, advice_.hero);
}

void AttackLosePopup::goToForge()
{
    goTo("equip");
    // Without a piece, the player just lands on the equipment page.
    if (advice_.piece) Popup::open<EnhancePopup>(advice_.piece);
}

void AttackLosePopup::goTo(const char* page)
{
    close();
    GameView::loadPage(page);
}

#include "game/display/TutorialLogic.h"

#include <algorithm>
#include <map>
#include <optional>
#include <set>
#include <stdexcept>

#include "game/Ui.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/constant/ConstMessage.h"
#include "game/display/GameView.h"
#include "game/display/Simple/CCheckBox.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/page/Page.h"
#include "game/display/popup/Popup.h"
#include "lib/L.h"
#include "platform/Stage.h"

std::string TutorialLogic::type = "none";
std::shared_ptr<TutorialArrow> TutorialLogic::checker;

namespace {

using Types = std::set<std::string>;

/// The pages that the player can open during each step, in addition to those with `ViewProperty::always_open`.
const std::map<std::string, Types> pages_of_steps = {
    {"recruit", {"pub"}},
    {"hire", {"pub"}},
    {"equippiece", {"inventory"}},
    {"autoequip", {"hero", "hero_equip"}},
    {"defence", {"attack", "defence"}},
    {"train", {"train"}},
    {"towerupgrade", {"train"}},
    {"equipupgrade", {"equip"}},
    {"heropiece", {"inventory"}},
    {"complete", {"quest"}},
};

/// Says when a control works during the tutorial. Most controls don't work before its end.
struct Control {
    Types works_during = {};                 ///< the steps in which the control works
    std::optional<Types> locked_during = {}; ///< if set, the control works in all steps except these
    bool is_silent = false;                  ///< while it is locked, the control ignores taps, without a message
};

const std::map<std::string, Control> controls = {
    {"achieve", {}},
    {"after_tutorial", {}},
    {"always", {.locked_during = Types{}}},
    {"attack_result", {}},
    {"battle", {.works_during = {"defence"}, .is_silent = true}},
    {"btn_sort", {.is_silent = true}},
    {"clear_equip", {.is_silent = true}},
    {"cool", {.is_silent = true}},
    {"daily", {}},
    {"dictionary", {}},
    {"enchan", {.works_during = {"equipupgrade"}, .is_silent = true}},
    {"enhance", {.locked_during = Types{"equipupgrade"}, .is_silent = true}},
    {"equip", {.works_during = {"autoequip"}, .is_silent = true}},
    {"eventBanner", {}},
    {"help", {.is_silent = true}},
    {"hero_detail", {.is_silent = true}},
    {"hero_fire", {.is_silent = true}},
    {"hire", {.works_during = {"hire"}}},
    {"inven_tab", {.is_silent = true}},
    {"inven_tab_equip", {.works_during = {"equippiece"}, .is_silent = true}},
    {"inven_tab_hero", {.works_during = {"heropiece"}, .is_silent = true}},
    {"item_sell", {}},
    {"moreGame", {}},
    {"no", {.is_silent = true}},
    {"option", {}},
    {"pub_help", {}},
    {"rebirth", {.is_silent = true}},
    {"recruit2", {.works_during = {"recruit"}}},
    {"recruit3", {}},
    {"select_equip", {.works_during = {"equipupgrade", "equipupgrade2"}}},
    {"select_equip_tab", {.is_silent = true}},
    {"select_hero", {.is_silent = true}},
    {"select_pub", {.locked_during = Types{"recruit", "hire", "defence", "towerupgrade", "equipupgrade"}}},
    {"tower", {}}, // `chkTutorial()` has its rule
    {"tower_sel", {}},
    {"tower_upgrade", {.works_during = {"towerupgrade"}}},
    {"train1", {}},
    {"train2", {}},
    {"train3", {}},
    {"train_auto", {}},
    {"train_hero", {.locked_during = Types{"train", "autoequip", "defence", "towerupgrade", "equipupgrade"}}},
    {"train_instant", {.works_during = {"train"}}},
};

const Control& ruleFor(const std::string& control)
{
    const auto rule = controls.find(control);
    if (rule == controls.end()) throw std::logic_error("the tutorial knows no control \"" + control + "\"");
    return rule->second;
}

bool quest_has_begun = true;
const PlayerScoped of_player(TutorialLogic::type, quest_has_begun);

std::string classOf(const View& view)
{
    const std::string& name = view.prop->main_class;
    return name.substr(name.rfind('.') + 1);
}

/// Returns the hints for the screen in the current step, or null. Before the quest has begun, the arrow only shows how
/// to close popups: the quest begins with a dialog, which waits until all popups are closed.
const GuideStep* stepOn(const View& screen)
{
    const bool is_popup = dynamic_cast<const Popup*>(&screen);
    const auto steps = ConstMessage::DATA.find(TutorialLogic::type);
    if (steps == ConstMessage::DATA.end() || (!quest_has_begun && !is_popup)) return nullptr;
    for (const GuideStep& step : steps->second)
        if (step.screen == classOf(screen)) return &step;
    return is_popup || GameData::tutorialIsOver() ? nullptr : &ConstMessage::WAY_BACK;
}

/// Returns whether the part is a tab or a check box that the player hasn't chosen yet.
bool isUnchosen(const DisplayObject* part)
{
    if (const auto* box = dynamic_cast<const CCheckBox*>(part)) return !box->GetCheckValue();
    const auto* tabs = part ? dynamic_cast<const Tabs*>(part->parent()) : nullptr;
    return tabs && tabs->children().at(std::size_t(tabs->chosen())).get() != part;
}

/// Points the arrow at a part. Returns false if the part isn't visible, or if something else would receive the tap.
bool pointAt(const View& view, const GuideStep::Hint& hint)
{
    const DisplayObject* part = view.findShown(hint.part);
    if (!part) return false;
    TutorialArrow& arrow = *TutorialLogic::checker;
    arrow.pointAt(*part, hint.towards, hint.text());
    const Point at{arrow.x, arrow.y};
    const bool on_screen = Rect{0, 0, Stage::width, Stage::height}.contains(at);
    const DisplayObject* tapped = on_screen ? Stage::root().at(at) : nullptr;
    return tapped && view.contains(*tapped);
}

/// Points the arrow at what the player has to tap next. Most hints lead to a part that appears only after the hint
/// before was followed. So the last visible part is next, except that tabs and check boxes must be chosen first.
void point()
{
    bool points = false;
    const View* screen = GameView::top();
    if (const GuideStep* step = screen ? stepOn(*screen) : nullptr) {
        const auto& hints = step->hints;
        auto next = std::ranges::find_if(
            hints, [&](const GuideStep::Hint& hint) { return isUnchosen(screen->findShown(hint.part)); });
        if (next == hints.end()) --next;
        while (!(points = pointAt(*screen, *next)) && next != hints.begin()) --next;
    }
    TutorialLogic::checker->show(points);
}

/// Updates the arrow at each frame while the step has hints, because screens can change at any time.
void followStep()
{
    TutorialArrow& arrow = *TutorialLogic::checker;
    if (ConstMessage::DATA.contains(TutorialLogic::type)) return arrow.onFrame(point);
    arrow.off(On::Frame, point);
    arrow.show(false);
}

} // namespace

void TutorialLogic::setMc(const std::shared_ptr<Container>& layer)
{
    layer->ignorePointer();
    checker = Classes::make<TutorialArrow>();
    checker->ignorePointerWithChildren();
    checker->show(false);
    layer->add(checker);
}

void TutorialLogic::setType(const std::string& new_type, bool has_begun)
{
    type = new_type;
    quest_has_begun = has_begun;
    if (checker) followStep();
}

void TutorialLogic::screensChanged()
{
    checker->show(false); // until the next frame, which points it at a part of the new screen
    if (GameData::tutorialIsOver()) setType(AttackData::chkTutoState() == 1 ? "tuto_end_stage" : "none");
}

bool TutorialLogic::mayOpen(const std::string& page)
{
    if (Page::about(page).always_open || !GameData::player || GameData::tutorialIsOver() || type.empty()) return true;
    const auto pages = pages_of_steps.find(type);
    return pages != pages_of_steps.end() && pages->second.contains(page);
}

bool TutorialLogic::leadsOutOf(const View& view)
{
    const DisplayObject* button = view.findShown("btn_close");
    return checker->visible && button && button->hits({checker->x, checker->y});
}

void TutorialLogic::mustKnow(const std::string& control)
{
    ruleFor(control);
}

bool TutorialLogic::chkTutorial(const std::string& key, int idx)
{
    const Control& rule = ruleFor(key);
    if (!GameData::player || GameData::tutorialIsOver()) return true;
    if (rule.locked_during) return !rule.locked_during->contains(type);
    if (key == "tower") return quest_has_begun && ((type == "towera" && idx == 3) || (type == "towerb" && idx == 4));
    return quest_has_begun && rule.works_during.contains(type);
}

bool TutorialLogic::mayTap(const std::string& key)
{
    const bool may = chkTutorial(key);
    if (!may && !ruleFor(key).is_silent) alert();
    return may;
}

void TutorialLogic::alert()
{
    const bool is_between_steps = !quest_has_begun || type == "none";
    if (!is_between_steps) return ui().tell(L::g("UI_GAME_VIEW_TEXT_SIMPLE_POPUP_ALERT_TUTORIAL"));
    // Once is enough: the talk that begins the next step waits until no toast is shown.
    if (ui().isQuiet()) ui().toast(L::g("UI_GAME_VIEW_TEXT_TOAST_TUTORIAL_LOADING"));
}

#include "game/display/TutorialLogic.h"

#include <algorithm>
#include <map>
#include <set>
#include <stdexcept>
#include <vector>

#include "game/Ui.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/constant/ConstMessage.h"
#include "game/display/Simple/CCheckBox.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/View.h"
#include "lib/L.h"
#include "platform/Stage.h"

std::string TutorialLogic::type = "none";
std::shared_ptr<TutorialArrow> TutorialLogic::checker;

namespace {

using Types = std::set<std::string>;

/// The pages that the player can open during each step, in addition to those with `ViewProperty::always_open`.
const std::map<std::string, Types> DATA_CLICK = {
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

/// Controls that work only after the tutorial.
const Types after_tutorial = {
    "achieve",   "after_tutorial", "attack_result",    "btn_sort",    "clear_equip", "cool",
    "daily",     "dictionary",     "eventBanner",      "help",        "hero_detail", "hero_fire",
    "inven_tab", "item_sell",      "moreGame",         "no",          "option",      "pub_help",
    "rebirth",   "recruit3",       "select_equip_tab", "select_hero", "tower_sel",   "train1",
    "train2",    "train3",         "train_auto"};

/// Controls that work during some steps of the tutorial, and these steps.
const std::map<std::string, Types> allowed_during = {
    {"hire", {"hire"}},
    {"recruit2", {"recruit"}},
    {"battle", {"defence"}},
    {"inven_tab_hero", {"heropiece"}},
    {"inven_tab_equip", {"equippiece"}},
    {"train_instant", {"train"}},
    {"tower_upgrade", {"towerupgrade"}},
    {"enchan", {"equipupgrade"}},
    {"equip", {"autoequip"}},
    {"select_equip", {"equipupgrade", "equipupgrade2"}},
};

/// Controls that don't work during some steps of the tutorial, and these steps.
const std::map<std::string, Types> refused_during = {
    {"train_hero", {"train", "autoequip", "defence", "towerupgrade", "equipupgrade"}},
    {"select_pub", {"recruit", "hire", "defence", "towerupgrade", "equipupgrade"}},
    {"enhance", {"equipupgrade"}},
    {"always", {}},
};

/// Controls that ignore taps while they are locked. All others tell the player to finish the tutorial first.
const Types silent = {"battle", "btn_sort", "clear_equip",      "cool",       "enchan",          "enhance",
                      "equip",  "help",     "hero_detail",      "hero_fire",  "inven_tab_equip", "inven_tab_hero",
                      "no",     "rebirth",  "select_equip_tab", "select_hero"};

struct OpenView {
    std::string name; ///< name of the screen's class, such as "HeroPage"
    bool is_popup;
    View* view;
};

std::vector<OpenView> open_views; ///< all open screens, in the order in which they were opened
bool quest_has_begun = true;
const PlayerScoped of_player(TutorialLogic::type, quest_has_begun);

std::string classOf(const View& view)
{
    const std::string& name = view.prop->main_class;
    return name.substr(name.rfind('.') + 1);
}

/// Returns the topmost popup or, if no popup is open, the topmost page. Ignores pages that are shown together with
/// the town, such as the chat.
const OpenView* top()
{
    static const std::set<std::string> around_the_town = {"BgPage", "ChatPage", "EventBannerPage"};
    const OpenView* top = nullptr;
    for (const OpenView& open : open_views)
        if (!around_the_town.contains(open.name) && (!top || open.is_popup >= top->is_popup)) top = &open;
    return top;
}

const GuideStep* stepOn(const OpenView& open)
{
    const auto steps = ConstMessage::DATA.find(TutorialLogic::type);
    if (steps == ConstMessage::DATA.end()) return nullptr;
    for (const GuideStep& step : steps->second)
        if (step.screen == open.name) return &step;
    return open.is_popup || GameData::tutorialIsOver() ? nullptr : &ConstMessage::WAY_BACK;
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

/// Points the arrow at what the player has to tap next. Before the quest has begun, the arrow only shows how to close
/// popups: the quest begins with a dialog, which waits until all popups are closed.
///
/// Most hints lead to a part that appears only after the hint before was followed. So the last visible part is next,
/// except that tabs and check boxes must be chosen first.
void point()
{
    bool points = false;
    const OpenView* open = top();
    const bool leads = open && (quest_has_begun || open->is_popup);
    if (const GuideStep* step = leads ? stepOn(*open) : nullptr) {
        const auto& hints = step->hints;
        auto next = std::ranges::find_if(
            hints, [&](const GuideStep::Hint& hint) { return isUnchosen(open->view->findShown(hint.part)); });
        if (next == hints.end()) --next;
        while (!(points = pointAt(*open->view, *next)) && next != hints.begin()) --next;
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
    open_views.clear();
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

void TutorialLogic::check(const std::string& kind, const std::string& inout, View& view)
{
    if (inout == "in") {
        open_views.push_back({classOf(view), kind == "popup", &view});
    } else {
        const auto latest = std::find_if(open_views.rbegin(), open_views.rend(),
                                         [&](const OpenView& open) { return open.view == &view; });
        if (latest != open_views.rend()) open_views.erase(std::next(latest).base());
    }
    checker->show(false); // until the next frame, which points it at a part of the new screen
    if (GameData::tutorialIsOver()) setType(AttackData::chkTutoState() == 1 ? "tuto_end_stage" : "none");
}

bool TutorialLogic::checkClickData(const std::string& key, const std::string& kind)
{
    const auto row = DATA_CLICK.find(type);
    return kind == "page" && row != DATA_CLICK.end() && row->second.contains(key);
}

bool TutorialLogic::leadsOutOf(const View& view)
{
    const DisplayObject* button = view.findShown("btn_close");
    return checker->visible && button && button->hits({checker->x, checker->y});
}

void TutorialLogic::mustKnow(const std::string& control)
{
    if (!after_tutorial.contains(control) && !allowed_during.contains(control) && !refused_during.contains(control) &&
        control != "tower")
        throw std::logic_error("the tutorial knows no control \"" + control + "\"");
}

bool TutorialLogic::chkTutorial(const std::string& key, int idx)
{
    mustKnow(key);
    if (!GameData::player || GameData::tutorialIsOver()) return true;
    if (key == "tower") return quest_has_begun && ((type == "towera" && idx == 3) || (type == "towerb" && idx == 4));
    if (const auto row = refused_during.find(key); row != refused_during.end()) return !row->second.contains(type);
    const auto row = allowed_during.find(key);
    return quest_has_begun && row != allowed_during.end() && row->second.contains(type);
}

bool TutorialLogic::mayTap(const std::string& key)
{
    const bool may = chkTutorial(key);
    if (!may && quest_has_begun && !silent.contains(key)) alert(); // no message before the quest has begun
    return may;
}

void TutorialLogic::alert()
{
    ui().tell(L::g("UI_GAME_VIEW_TEXT_SIMPLE_POPUP_ALERT_TUTORIAL"));
}

/*
 * Decides from the running step and the stack of open views where the tutorial arrow stands, and
 * which controls react. `setMc()` must come first, as it supplies the layer and the arrow. After
 * that, `check()` records views that open and close, `setType()` changes the step, and both end in
 * `determine()`, which places or removes the arrow. Screens with tabs or states of their own call
 * one of the other check methods when these change, which goes through `recheck()`.
 * `placed_screen` and `placed_type` let `determine()` skip work that is already done.
 */
#include "game/logic/TutorialLogic.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>
#include <vector>

#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/constant/ConstMessage.h"
#include "game/display/CDrovutil.h"
#include "game/display/View.h"
#include "lib/L.h"

std::string TutorialLogic::type = "none";
int TutorialLogic::en_chk = 0;
std::shared_ptr<Clip> TutorialLogic::checker;

namespace {

using Types = std::set<std::string>;

/// The pages that each step opens, besides those that are always open.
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

/// The controls that act during certain steps alone; without steps, during none.
const std::map<std::string, Types> allowed_during = {
    {"hire", {"hire"}},
    {"recruit2", {"recruit"}},
    {"inven_tab_hero", {"heropiece"}},
    {"inven_tab_equip", {"equippiece"}},
    {"train_instant", {"train"}},
    {"tower_upgrade", {"towerupgrade"}},
    {"equip", {"autoequip"}},
    {"select_equip", {"equipupgrade", "equipupgrade2"}},
    {"select_hero", {}},
    {"recruit3", {}},
    {"hero_detail", {}},
    {"pub_help", {}},
    {"daily", {}},
    {"inven_tab", {}},
    {"item_sell", {}},
    {"no", {}},
    {"cool", {}},
    {"help", {}},
    {"attack_result", {}},
    {"select_tower", {}},
    {"tower_sel", {}},
    {"option", {}},
    {"dictionary", {}},
    {"achieve", {}},
    {"moreGame", {}},
    {"eventBanner", {}},
    {"train_auto", {}},
    {"train1", {}},
    {"train2", {}},
    {"train3", {}},
    {"btn_sort", {}},
    {"rebirth", {}},
    {"hero_fire", {}},
    {"select_equip_tab", {}},
    {"clear_equip", {}},
};

/// The controls that rest during certain steps.
const std::map<std::string, Types> refused_during = {
    {"train_hero", {"train", "autoequip", "defence", "towerupgrade", "equipupgrade"}},
    {"select_pub", {"recruit", "hire", "defence", "towerupgrade", "equipupgrade"}},
    {"enhance", {"equipupgrade"}},
};

// The name is copied when the view opens. The pointer serves only to recognise the view when it
// closes and is never followed, so the entry doesn't keep the view alive.
struct OpenView {
    std::string name; ///< its class, without the package
    View* view;
};

std::vector<OpenView> open_views; ///< the latest last
std::shared_ptr<Container> tutorial_layer;

// What was placed last: the same again changes nothing
std::string placed_screen, placed_type;

// Without a dot, `rfind()` returns `npos`, and adding 1 wraps around to 0, so the whole name is
// returned.
std::string classOf(const View& view)
{
    const std::string& name = view.prop->main_class;
    return name.substr(name.rfind('.') + 1);
}

// Views that belong to the town itself. They don't count as open for a step on "ALL", and they
// don't cover another screen.
const std::set<std::string> town = {"FramePage", "BgPage", "ChatPage", "EventBannerPage"};

// "ALL" stands for whichever view is open outside the town set.
bool isOpen(const std::string& screen)
{
    return std::any_of(open_views.begin(), open_views.end(), [&](const OpenView& open) {
        return screen == "ALL" ? !town.contains(open.name) : open.name == screen;
    });
}

/// Whether something else lies over it, such as the cards over a victory: the arrow would point at that.
bool isCovered(const std::string& screen)
{
    // Searches from the top for the screen itself or a view outside the town. With FramePage below
    // ChatPage, ChatPage is skipped and FramePage is not covered; with a view outside the town
    // above it, that view is found first and FramePage is covered.
    const auto top = std::find_if(open_views.rbegin(), open_views.rend(), [&](const OpenView& open) {
        return open.name == screen || !town.contains(open.name);
    });
    return screen != "ALL" && top != open_views.rend() && top->name != screen;
}

/// The first step whose screen is open: lists begin with the screens that lie on top. None while that is covered.
const GuideStep* currentStep()
{
    const auto steps = ConstMessage::DATA.find(TutorialLogic::type);
    if (steps == ConstMessage::DATA.end()) return nullptr;
    // The first open screen decides alone. If it is covered, later steps aren't tried, even if
    // their screens are open too.
    for (const GuideStep& step : steps->second)
        if (isOpen(step.screen)) return isCovered(step.screen) ? nullptr : &step;
    return nullptr;
}

/// False during a battle, which needs no arrow of this kind.
bool showArrow()
{
    // An arrow that is already on the layer stays usable; the battle is only checked before adding
    // it.
    if (TutorialLogic::checker->parent()) return true;
    if (isOpen("DefencePage")) return false;
    TutorialLogic::checker->visible = true;
    tutorial_layer->add(TutorialLogic::checker);
    return true;
}

/// `y_of_language` takes the place of the variant's own y.
void place(const GuideStep& step, std::size_t variant, std::size_t y_of_language = 0)
{
    // 0 can mean "not given" because the y values that depend on the language start at index 2.
    const std::size_t y = y_of_language ? y_of_language : variant;
    if (variant >= step.x.size() || y >= step.y.size()) return; // a popup's step, which it places itself
    if (!showArrow()) return;
    Clip& arrow = *TutorialLogic::checker;
    // `arrow` is read with the variant that was checked against `x`, so a step needs as many arrow
    // frames as x values.
    arrow.stopAt(step.arrow[variant]);
    arrow.x = step.x[variant];
    arrow.y = step.y[y];
    TextField& text_msg = arrow.part("instChat.text_msg");
    text_msg.setMarkup(step.message(variant));
}

/// The group of the languages whose texts are as long as the player's: the last variant's y depends on it.
std::size_t yOfLanguage(const std::vector<Types>& groups)
{
    // Indexes 0 and 1 belong to the first two variants, so the first group gets 2. With three
    // groups, a language in the second gets 3, and one in no group gets 5. The step's y list must
    // follow the order of the groups.
    std::size_t y = 2;
    for (const Types& group : groups) {
        if (group.contains(L::l)) return y;
        ++y;
    }
    return y;
}

// Variant 0 applies while another tab is open, 1 when the tab is right but `piece_select` isn't 1,
// and 2 when both fit. Only the last needs the y of the language.
void placeByTab(const GuideStep& step, int tab, const std::vector<Types>& groups)
{
    const CDrovutil& state = CDrovutil::GetInst();
    if (state.inventory_tab != tab) return place(step, 0);
    if (state.piece_select != 1) return place(step, 1);
    place(step, 2, yOfLanguage(groups));
}

void placeByTowerState(const GuideStep& step)
{
    const int state = CDrovutil::GetInst().tower_set_state;
    place(step, state == 0 ? 0 : state == 1 ? 1 : 2);
}

// The step's type selects the tab it waits for and its language groups. Types without a tab leave
// the arrow as it is, so `checkInventory()` may pass whatever step is running.
void placeByInventory(const GuideStep& step)
{
    switch (step.type) {
    case GuideStep::InventoryOrPopup:
        return placeByTab(step, 3, {{"en", "id", "it", "ko", "ru"}});
    case GuideStep::EquipPieces:
        return placeByTab(
            step, 4, {{"ko", "hi", "ja", "th", "tr"}, {"ch_hans", "ch_hant", "de", "en", "it"}, {"fr", "id", "pt_br"}});
    case GuideStep::EquipPage:
        return placeByTab(step, 0,
                          {{"ko"}, {"hi", "ja", "th", "ch_hans", "ch_hant", "tr"}, {"de", "en", "id", "it", "ru"}});
    default:
        return;
    }
}

// Brings the arrow in line with the current step. It returns early if screen and step are the same
// as last time, so a change within a screen needs `recheck()`.
void determine()
{
    const GuideStep* step = currentStep();
    if (!step) return TutorialLogic::removeChecker();
    if (step->screen == placed_screen && TutorialLogic::type == placed_type) return;
    if (!showArrow()) return;
    switch (step->type) {
    case GuideStep::Fixed:
        place(*step, 0);
        break;
    case GuideStep::TowerState:
        placeByTowerState(*step);
        break;
    case GuideStep::InventoryOrPopup:
        placeByInventory(*step);
        break;
    default:
        TutorialLogic::removeChecker(); // the page shows it when it has been built
    }
    // Must follow the switch: `removeChecker()` clears `placed_screen`, and setting it earlier
    // would lose the note that this step was handled.
    placed_type = TutorialLogic::type;
    placed_screen = step->screen;
}

/// Places the arrow anew for a screen whose state has changed.
void recheck(const std::function<void(const GuideStep&)>& placeStep)
{
    // `determine()` comes first, to show or remove the arrow. The step is then placed even if
    // `determine()` found nothing new, since only the screen's inner state may have changed.
    determine();
    if (const GuideStep* step = currentStep()) placeStep(*step);
}

// Without a player the tutorial doesn't count as over.
bool isOver()
{
    return GameData::player && GameData::player->tutorial > 0;
}

} // namespace

void TutorialLogic::setMc(const std::shared_ptr<Container>& layer)
{
    // Entries and the last placement belong to the former layer. If `placed_screen` were kept, the
    // new arrow might never be placed for the same step.
    open_views.clear();
    placed_screen.clear();
    type = "none";
    tutorial_layer = layer;
    layer->ignorePointer();
    checker = Classes::make("game.resource.object.TutorialArrow");
    checker->ignorePointerWithChildren();
}

void TutorialLogic::setType(const std::string& new_type)
{
    type = new_type;
    determine();
}

void TutorialLogic::check(const std::string&, const std::string& inout, View& view)
{
    if (inout == "in") {
        open_views.push_back({classOf(view), &view});
    } else {
        // Removes the latest entry of this view only, so a view that was opened twice stays listed
        // once. `base()` points one element past a reverse iterator, hence the `std::next()`. A
        // view that isn't listed changes nothing.
        const auto latest = std::find_if(open_views.rbegin(), open_views.rend(),
                                         [&](const OpenView& open) { return open.view == &view; });
        if (latest != open_views.rend()) open_views.erase(std::next(latest).base());
    }
    // Once the tutorial is over, each opening or closing overwrites the step, including one set by
    // `setType()`.
    if (isOver()) type = AttackData::chkTutoState() == 1 ? "tuto_end_stage" : "none";
    determine();
}

void TutorialLogic::removeChecker()
{
    // Cleared even if no arrow is shown, so that the next `determine()` places it anew.
    placed_screen.clear();
    if (!checker || !checker->parent()) return;
    checker->visible = false;
    checker->stopAt(1);
    tutorial_layer->remove(*checker);
}

void TutorialLogic::checkTowerState()
{
    recheck([](const GuideStep& step) {
        if (step.type == GuideStep::TowerState) placeByTowerState(step);
    });
}

void TutorialLogic::checkInventory()
{
    recheck(placeByInventory);
}

void TutorialLogic::checkTowerUpgrade()
{
    recheck([](const GuideStep& step) {
        const int state = CDrovutil::GetInst().tower_upgrade_popup_state;
        // States 1 and 2 select variants 0 and 1; in other states the arrow stays where
        // `determine()` left it.
        if (step.type == GuideStep::InventoryOrPopup && (state == 1 || state == 2)) place(step, std::size_t(state - 1));
    });
}

void TutorialLogic::checkEnchan()
{
    recheck([](const GuideStep& step) {
        if (step.type == GuideStep::InventoryOrPopup) place(step, en_chk == 10 ? 1 : 0);
    });
}

// Other kinds than "page" and steps without a row give `false`, so the caller has to know the
// pages that are always open.
bool TutorialLogic::checkClickData(const std::string& key, const std::string& kind)
{
    const auto row = DATA_CLICK.find(type);
    return kind == "page" && row != DATA_CLICK.end() && row->second.contains(key);
}

// `idx` matters for "tower" alone. The two keys with conditions of their own come first, then
// `allowed_during`, then `refused_during`; a key in neither map is allowed. For example,
// "train_hero" is refused during "train" but allowed during "hire", while "help" is refused in
// every step.
bool TutorialLogic::chkTutorial(const std::string& key, int idx)
{
    if (!GameData::player || isOver()) return true;
    if (key == "tower") return (type == "towera" && idx == 3) || (type == "towerb" && idx == 4);
    if (key == "enchan") return type == "equipupgrade" && en_chk == 10;
    if (const auto row = allowed_during.find(key); row != allowed_during.end()) return row->second.contains(type);
    const auto row = refused_during.find(key);
    return row == refused_during.end() || !row->second.contains(type);
}

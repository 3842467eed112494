/*
 * Operates the game as a player's finger would: it searches the visible display tree for parts,
 * checks whether a tap would reach them, and sends presses and releases to the stage. The check in
 * blockerOf decides for the list of targets as well as for single taps, so a part that is covered
 * or off the screen counts as unreachable everywhere. Names are looked up in the topmost screen
 * first.
 */
#include "Hands.h"

#include <stdexcept>

#include "game/common/InterSwf.h"
#include "game/display/TutorialLogic.h"
#include "game/display/View.h"
#include "platform/Clock.h"
#include "platform/InputField.h"
#include "platform/Stage.h"

namespace {

/// Collects the visible screens inside an object, the lowest layer first. Screens don't contain other screens.
void collect(DisplayObject& object, std::vector<View*>& views)
{
    if (!object.visible) return;
    if (auto* view = dynamic_cast<View*>(&object)) return views.push_back(view);
    if (auto* container = dynamic_cast<Container*>(&object))
        for (const auto& child : container->children()) collect(*child, views);
}

// Goes on into the children of a target, so a container and a button inside it can both be listed.
// A covered container is left out, but its children are still checked, as their middles may be
// free.
void collectTargets(DisplayObject& object, std::vector<DisplayObject*>& targets)
{
    if (!object.visible) return;
    const bool listens =
        object.listensTo(On::Click) || object.listensTo(On::Press) || dynamic_cast<const InputField*>(&object);
    if (listens && &object != &Stage::root() && Hands::blockerOf(object).empty()) targets.push_back(&object);
    if (auto* container = dynamic_cast<Container*>(&object))
        for (const auto& child : container->children()) collectTargets(*child, targets);
}

} // namespace

// Joins the names from the outermost object to the innermost and skips objects without one: btn_ok
// in a nameless box on the screen "quest" gives "quest.btn_ok". Null is allowed and gives the text
// for nameless things.
std::string Hands::nameOf(const DisplayObject* object)
{
    std::string way;
    for (; object; object = object->parent()) {
        const auto* view = dynamic_cast<const View*>(object);
        const std::string& name = view ? view->key : object->name;
        if (!name.empty()) way = name + (way.empty() ? "" : ".") + way;
    }
    return way.empty() ? "something without a name" : way;
}

std::vector<DisplayObject*> Hands::targets()
{
    std::vector<DisplayObject*> all;
    collectTargets(Stage::root(), all);
    return all;
}

std::vector<View*> Hands::shownViews()
{
    Clock::step(0); // carries out pending updates first
    std::vector<View*> views;
    collect(Stage::root(), views);
    return views;
}

DisplayObject* Hands::find(const std::string& part)
{
    const auto views = shownViews();
    // Goes from the top layer down, so if two screens have a part of this name, the upper one's is
    // found.
    for (auto view = views.rbegin(); view != views.rend(); ++view)
        if (DisplayObject* found = (*view)->findShown(part)) return found;
    return nullptr;
}

Point Hands::middleOf(const DisplayObject& object)
{
    // The bounds are in the object's own coordinates, so the middle has to be converted before it
    // can be compared with the stage or tapped.
    const Rect place = object.bounds();
    return object.toStage({place.x + place.width / 2, place.y + place.height / 2});
}

// Returns an empty text if a tap on the object's middle reaches it, otherwise what gets the tap
// instead. Only the middle is tested, which is also where tapOn taps.
std::string Hands::blockerOf(const DisplayObject& object)
{
    const Point middle = middleOf(object);
    if (!Rect{0, 0, Stage::width, Stage::height}.contains(middle)) return "nothing, because it is outside the screen";
    const DisplayObject* taker = Stage::root().at(middle);
    // A drawing directly inside the object that takes the tap isn't blocked: tapping a button's
    // label means tapping the button.
    const bool is_label = object.isDrawing() && object.parent() == taker;
    // Climbs from the object that takes the tap towards the root. Meeting the wanted object on the
    // way means that one of its own descendants was hit, which counts as reaching it.
    const DisplayObject* inside = taker;
    while (inside && inside != &object) inside = inside->parent();
    return inside || is_label ? "" : nameOf(taker);
}

bool Hands::canTap(const std::string& part)
{
    const DisplayObject* found = find(part);
    return found && blockerOf(*found).empty();
}

// Lets game time pass, frame by frame, until the stage no longer considers a tap at this point too
// soon. Press and release then follow without a step of the clock between them.
void Hands::tap(Point at)
{
    while (Stage::isTooSoon(at)) Clock::step(1000.0 / Stage::frames_per_second);
    Stage::press(at);
    Stage::release(at);
}

void Hands::tapOn(const std::string& where)
{
    // A comma marks a position: "640,600" taps at x 640 and y 600, since std::stod stops reading
    // at the comma. Anything else is the name of a part.
    if (const std::size_t comma = where.find(','); comma != std::string::npos)
        return tap({std::stod(where), std::stod(where.substr(comma + 1))});
    const DisplayObject* part = find(where);
    // Throws instead of tapping anyway, so that a caller learns why the tap was impossible and
    // doesn't continue on the wrong screen.
    if (!part) throw std::runtime_error("no shown screen has the part " + where);
    if (const std::string taker = blockerOf(*part); !taker.empty())
        throw std::runtime_error("a tap on " + where + " goes to " + taker);
    tap(middleOf(*part));
}

// Takes at most one step per call and returns, so a caller has to repeat it to get through a
// sequence. The order decides: the top screen goes first, then the tutorial's arrow, then the
// buttons. If none of them applies, nothing happens.
void Hands::followGuide()
{
    const auto views = shownViews();
    const std::string top = views.empty() ? "" : views.back()->key;
    if (top == "dialog" || top == "levelup_dialog") return tap({640, 600});
    // Calls the result updater directly; no tap is involved on this screen.
    if (top == "defence") return InterSwf::defence_result_updater.update(3, "");
    const auto& arrow = *TutorialLogic::checker;
    if (arrow.visible) return tap({arrow.x, arrow.y});
    // The first button in this order that can be tapped wins, so btn_cancel is preferred to btn_ok
    // when both are free. Covered buttons are passed over.
    for (const char* way_on : {"btn_cancel", "btn_ok", "btn_box_0", "btn_box_1", "btn_box_2"})
        if (canTap(way_on)) return tap(middleOf(*find(way_on)));
}

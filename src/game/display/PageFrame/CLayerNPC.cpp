/*
 * Moves the people through the town and keeps them in drawing order with the other objects on the
 * ground. Create has to come first, because it makes the people and stores the container. Build
 * hands out a section's routes and starts the updates, which move everyone, close covered
 * balloons, sort the container and from time to time start the next person. EndUpdateNPC only
 * pauses this, while UnBuild also drops the routes and the section id, so that the next Build
 * reads the map again.
 */
#include "game/display/PageFrame/CLayerNPC.h"

#include <algorithm>

#include "game/Config.h"
#include "game/data/GameData.h"
#include "game/data/model/PlayerModels.h"
#include "game/data/model/SectionModel.h"
#include "game/display/Speeches.h"
#include "game/display/TutorialLogic.h"
#include "lib/NumUtil.h"

const Announce<CLayerNPC> announced;

namespace {

// Each id from 0 to 6 needs a registered class, CNPC_0 to CNPC_6, and a walking speed in CNPC.cpp.
constexpr int people = 7;

// Each leg starts at the corner before it. From (100, 200), direction 1 with distance 50 leads to
// (150, 200), then direction 4 with distance 30 to (150, 170). So n legs give n + 1 points.
CRoute routeOf(const Element& route)
{
    Point at{double(route.integer("start_x")), double(route.integer("start_y"))};
    CRoute points{at};
    for (const Element& leg : route.child("point_list").children()) {
        const double distance = leg.real("distance");
        switch (leg.integer("direction")) {
        case 1:
            at.x += distance;
            break;
        case 2:
            at.x -= distance;
            break;
        case 3:
            at.y += distance;
            break;
        case 4:
            at.y -= distance;
            break;
        }
        points.push_back(at);
    }
    return points;
}

} // namespace

void CLayerNPC::Create(Container& ground, const DisplayObject& words_rectangle)
{
    std::vector<std::string> words;
    for (const auto& line : GameData::getNpcDialogList()) words.push_back(line->dialog);
    // Adds the last line again, so that people say the latest news more often.
    if (!words.empty()) words.push_back(words.back());

    ground_ = &ground;
    for (int id = 0; id < people; ++id) {
        const auto npc = Classes::make("game.display.PageFrame.CNPC_" + std::to_string(id));
        // The cast isn't checked at run time, so the class registered under this name has to be a
        // CNPC.
        mNPCArray.push_back(std::static_pointer_cast<CNPC>(npc));
        mNPCArray.back()->Create(id, words, words_rectangle);
        ground.add(npc);
    }
}

void CLayerNPC::Build(const SectionModel& section)
{
    // For the section already built, this only resumes the updates, and the people keep their
    // routes and places.
    if (section.id != mCurSectionId) {
        const Element route_list = section.map_xml.read().child("route_list");
        if (!route_list) return;
        std::vector<CRoute> routes;
        for (const Element& route : route_list.children()) routes.push_back(routeOf(route));
        for (const auto& npc : mNPCArray) npc->Build(routes);
        mCurSectionId = section.id;
    }
    BeginUpdateNPC();
}

void CLayerNPC::UnBuild()
{
    EndUpdateNPC();
    for (const auto& npc : mNPCArray) npc->UnBuild();
    mCurSectionId = 0;
}

void CLayerNPC::BeginUpdateNPC()
{
    onFrame({this, &CLayerNPC::update});
}

void CLayerNPC::EndUpdateNPC()
{
    off(On::Frame, {this, &CLayerNPC::update});
    for (const auto& npc : mNPCArray) npc->DoStand();
}

void CLayerNPC::update()
{
    for (const auto& npc : mNPCArray) npc->Update();
    // Runs after everyone has moved, so that overlaps are judged by the positions of this frame.
    for (const auto& speaker : mNPCArray) {
        for (const auto& other : mNPCArray)
            if (speaker->interrupts(*other)) other->fallSilent();
        const auto& arrow = TutorialLogic::checker;
        if (Speeches::isOn() || (arrow && speaker->isTalkingBehind(*arrow))) speaker->fallSilent();
    }
    sortByDepth();
    launchNext();
}

void CLayerNPC::sortByDepth()
{
    const auto depthOf = [](const DisplayObject& object) {
        constexpr double in_front = 1e6; // draws speech balloons in front of everything

        const auto* npc = dynamic_cast<const CNPC*>(&object);
        // The id breaks ties between people at the same height. A tower at y 300 gives (300, -1)
        // and person 2 beside it (300, 2), so the tower is drawn first, behind the person.
        return std::pair(npc && npc->isTalking() ? in_front : object.y, npc ? npc->GetID() : -1);
    };
    const auto is_behind = [&](const auto& a, const auto& b) { return depthOf(*a) < depthOf(*b); };
    auto sorted = ground_->children();
    if (std::is_sorted(sorted.begin(), sorted.end(), is_behind)) return;
    std::stable_sort(sorted.begin(), sorted.end(), is_behind);
    // Relies on add moving an object that is already in the container to the end.
    for (const auto& object : sorted) ground_->add(object);
}

void CLayerNPC::launchNext()
{
    // The limit is drawn anew on each frame, so a pause lasts at least 8 seconds' worth of frames
    // and ends at the latest just after 12.
    if (mNPCAppearCount++ <= Config::FRAME_PER_SEC * NumUtil::randomInt(8, 12)) return;
    mNPCAppearCount = 0;
    if (mCurAppearIndex == mNPCArray.size())
        mCurAppearIndex = 0; // all people have started: pause once, then begin again with the first one
    else
        mNPCArray[mCurAppearIndex++]->BeginMoveOnRoute();
}

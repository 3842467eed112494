/*
 * Runs one person as a small state machine. Build picks a route, BeginMoveOnRoute starts the walk,
 * and Update advances it by one step per frame until the last corner, where the person is hidden
 * and put back at the start. putOn sets position, target and direction, and become then chooses
 * the matching clip, so putOn has to come first. Talking only interrupts a walk: position and
 * target stay, and the walk goes on after the pause.
 */
#include "game/display/PageFrame/CNPC.h"

#include <algorithm>
#include <cmath>

#include "game/Config.h"
#include "game/display/keepOnScreen.h"
#include "lib/L.h"
#include "lib/NumUtil.h"

namespace {

constexpr const char* name_of_all = "game.display.PageFrame.CNPC_";

/// Walking speeds in pixels per frame, by the NPC's id. They match the steps in the NPCs' animations.
constexpr double speeds[] = {1, 0.5, 0.5, 1, 1, 0.5, 1};

// Registers CNPC during static initialization under one name for each entry of speeds, so the
// names and the table stay equal in number.
const bool announced = [] {
    for (std::size_t id = 0; id < std::size(speeds); ++id) Announce<CNPC>(name_of_all + std::to_string(id));
    return true;
}();

constexpr double words_y = -90, ///< y coordinate of the text field in the speech balloon
    bar_height = 110;           ///< height of the top bar and the chat line below it

} // namespace

void CNPC::Create(int id, std::vector<std::string> words, const DisplayObject& words_rectangle)
{
    mID = id;
    // The id has to be a valid index of speeds, from 0 to 6.
    mSpeed = speeds[id];
    mpNPCWordsArray = std::move(words);
    mpRectForAutoDisplayWords = &words_rectangle;
    onClick([this] { talk(); });
    become(READY);
}

void CNPC::Build(const std::vector<CRoute>& routes)
{
    UnBuild();
    if (routes.empty()) return;
    mPointArray = routes[NumUtil::randomInt(0, int(routes.size()) - 1)];
    if (NumUtil::randomInt(0, 99) < 50) std::reverse(mPointArray.begin(), mPointArray.end());
    putOn(0);
}

void CNPC::BeginMoveOnRoute()
{
    // The check for READY keeps a person who is already on the way from jumping back to the start.
    // A route with fewer than two points leads nowhere, so its person stays hidden.
    if (mCurState != READY || mPointArray.size() < 2) return;
    putOn(0);
    become(MOVE);
}

void CNPC::Update()
{
    if (mCurState == STAND && mStandCount++ > 3 * Config::FRAME_PER_SEC) {
        mStandCount = 0;
        become(MOVE);
    } else if (mCurState == MOVE) {
        walkOn();
    }
}

void CNPC::walkOn()
{
    // Inside the rectangle, about one frame in 1000 starts a talk, and the person makes no step in
    // that frame.
    if (mpRectForAutoDisplayWords->hits(toStage({})) && NumUtil::randomInt(0, 999) == 1) {
        talk();
    } else if (!hasArrived()) {
        // The direction NONE counts as arrived, so only the four real directions get here.
        const double step = mDir == RIGHT || mDir == DOWN ? mSpeed : -mSpeed;
        (mDir == RIGHT || mDir == LEFT ? x : y) += step;
    } else if (mCurPointIndex + 1 < mPointArray.size()) {
        // Sets the person exactly on the corner, so that an overshoot isn't carried into the next
        // leg. With speed 1 and a target at 10.5, a walk from 0 ends at 11 and is put back to
        // 10.5.
        putOn(mCurPointIndex);
        become(MOVE);
    } else {
        putOn(0);
        become(READY);
    }
}

bool CNPC::hasArrived() const
{
    switch (mDir) { // uses >= and <= instead of ==, because a step can go beyond the target
    case RIGHT:
        return x >= mTarget.x;
    case LEFT:
        return x <= mTarget.x;
    case DOWN:
        return y >= mTarget.y;
    case UP:
        return y <= mTarget.y;
    default:
        return true;
    }
}

void CNPC::putOn(std::size_t point)
{
    x = mPointArray[point].x;
    y = mPointArray[point].y;
    // On a route with a single point, that point becomes its own target and the direction stays as
    // it was. The route must not be empty, because size() - 1 would wrap around.
    mCurPointIndex = std::min(point + 1, mPointArray.size() - 1);
    mTarget = mPointArray[mCurPointIndex];
    if (x != mTarget.x)
        mDir = x < mTarget.x ? RIGHT : LEFT;
    else if (y != mTarget.y)
        mDir = y < mTarget.y ? DOWN : UP;
    // Vertical legs keep the last side, because there are only clips that look left or right.
    if (mDir == RIGHT || mDir == LEFT) mLooksRight = mDir == RIGHT;
}

void CNPC::become(NPCState state)
{
    mCurState = state;
    visible = state != READY;
    if (state != STAND) instWordBalloon.visible = false;
    Clip& chosen = state == MOVE ? (mLooksRight ? instMoveRt : instMoveLt) : (mLooksRight ? instReadyRt : instReadyLt);
    for (Clip* clip : {&instReadyLt, &instReadyRt, &instMoveLt, &instMoveRt}) {
        clip->visible = clip == &chosen;
        clip->stop();
    }
    if (visible) chosen.playFrom(1);
}

void CNPC::talk()
{
    mStandCount = 0;
    become(STAND);
    showWords();
}

bool CNPC::isTalkingBehind(const DisplayObject& other) const
{
    // The balloon and the other object can have different parents, so their bounds are compared in
    // stage coordinates.
    const auto placeOf = [](const DisplayObject& part) { return part.stageSpace().around(part.bounds()); };
    return isTalking() && other.visible && !placeOf(instWordBalloon).cut(placeOf(other)).empty();
}

bool CNPC::interrupts(const CNPC& other) const
{
    // The count starts at 0 with each talk and rises while standing, so the smaller one belongs to
    // the later speaker: 10 interrupts 45. With equal counts, neither interrupts the other.
    return mStandCount < other.mStandCount && isTalkingBehind(other.instWordBalloon);
}

void CNPC::DoStand()
{
    if (mCurState != READY) become(STAND);
}

void CNPC::UnBuild()
{
    mPointArray.clear();
    become(READY);
}

void CNPC::showWords()
{
    if (mpNPCWordsArray.empty()) return;
    auto free = mpNPCWordsArray;
    // Takes out the lines that other people are showing now. std::erase removes all copies of a
    // line, so the doubled last line disappears completely. If nothing is left, the full list is
    // used.
    for (const auto& child : parent()->children())
        if (const auto* npc = dynamic_cast<const CNPC*>(child.get()); npc && npc != this && npc->isTalking())
            std::erase(free, npc->words_);
    const auto& choice = free.empty() ? mpNPCWordsArray : free;
    words_ = choice[NumUtil::randomInt(0, int(choice.size()) - 1)];
    instTxt.setMarkup(words_);
    instTxt.setFormat(L::getFormat());
    // Centers the text vertically: a field 60 high with text 40 high gets y = -90 + 10 = -80.
    instTxt.y = words_y + std::round((instTxt.height() - instTxt.textHeight()) / 2);
    instWordBalloon.visible = true;

    // If the top bar would cover the balloon, the balloon hangs below the NPC's feet, upside down.
    const bool is_covered = toStage({0, mWordsPlace.y + instWordBalloon.bounds().y}).y < bar_height;
    // The text is a part of the balloon and would be turned over with it, so a second flip makes
    // it readable again. Flipped text extends upward from its y, which is why it then moves down
    // by its own height.
    instWordBalloon.scale_y = instTxt.scale_y = is_covered ? -1 : 1;
    if (is_covered) instTxt.y += instTxt.textHeight();

    // At the edge of the screen, the balloon moves back into sight.
    instWordBalloon.x = mWordsPlace.x;
    instWordBalloon.y = is_covered ? 0 : mWordsPlace.y;
    keepOnScreen(instWordBalloon);
}

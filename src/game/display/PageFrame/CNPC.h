#pragma once

#include <string>
#include <vector>

#include "platform/Classes.h"
#include "platform/TextField.h"

/// The corners of a route through the town.
using CRoute = std::vector<Point>;

/// One of the people in the town. Walks along a route, then stays hidden until the next start. Stops to talk now and
/// then, and after a tap.
class CNPC : public Clip {
public:
    using Clip::Clip;

    enum NPCState {
        READY, ///< hidden, at the start of its route
        STAND,
        MOVE,
    };

    /// The NPC says a random line of `words` after a tap, if possible one that nobody else is saying. Inside
    /// `words_rectangle`, the NPC sometimes also talks without a tap.
    void Create(int id, std::vector<std::string> words, const DisplayObject& words_rectangle);
    void Build(const std::vector<CRoute>& routes); ///< chooses a route and its direction at random
    void UnBuild();                                ///< hides the NPC and removes its route

    void BeginMoveOnRoute();
    void Update(); ///< called once per frame
    void DoStand();

    int GetID() const { return mID; }
    NPCState GetCurState() const { return mCurState; }
    bool isTalking() const { return instWordBalloon.visible; }
    /// Returns whether the NPC is talking and a visible object overlaps the speech balloon.
    bool isTalkingBehind(const DisplayObject& other) const;
    /// Returns whether the speech balloons of both NPCs overlap, and this NPC began to talk later than `other`.
    bool interrupts(const CNPC& other) const;
    void fallSilent() { instWordBalloon.visible = false; }

private:
    enum Direction { NONE, RIGHT, LEFT, DOWN, UP };

    bool hasArrived() const;
    void walkOn();
    void putOn(std::size_t point); ///< moves the NPC to a point of the route and turns it to the next point
    void become(NPCState state);
    void talk(); ///< stops the NPC for three seconds and shows a random line
    void showWords();

    Clip& instReadyLt = part("instReadyLt");
    Clip& instReadyRt = part("instReadyRt");
    Clip& instMoveLt = part("instMoveLt");
    Clip& instMoveRt = part("instMoveRt");
    Clip& instWordBalloon = part("instWordBalloon");
    TextField& instTxt = part("instWordBalloon.instTxt");
    const Point mWordsPlace{instWordBalloon.x, instWordBalloon.y};

    int mID = -1;
    double mSpeed = 0;
    NPCState mCurState = READY;
    Direction mDir = NONE;
    bool mLooksRight = true;
    CRoute mPointArray; ///< the route's points, in walking order
    std::size_t mCurPointIndex = 0;
    Point mTarget;
    int mStandCount = 0;
    std::vector<std::string> mpNPCWordsArray;
    std::string words_; ///< the line that the NPC said last
    const DisplayObject* mpRectForAutoDisplayWords = nullptr;
};

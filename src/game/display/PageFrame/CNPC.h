#pragma once

#include <string>
#include <vector>

#include "platform/Classes.h"
#include "platform/TextField.h"

/// The corners of a way through the town.
using CRoute = std::vector<Point>;

/// One of the people in the town. Sent out, it walks its route to the end and vanishes until the next time. On the way
/// it stops to talk now and then, and whenever it is tapped.
class CNPC : public Clip {
public:
    using Clip::Clip;

    enum NPCState {
        READY, ///< hidden, at the start of its route
        STAND,
        MOVE,
    };

    /// What it may say, by itself while it is inside the rectangle.
    void Create(int id, std::vector<std::string> words, const DisplayObject& words_rectangle);
    void Build(const std::vector<CRoute>& routes); ///< it takes one of them, forwards or backwards
    void UnBuild();                                ///< it has nowhere to go

    void BeginMoveOnRoute();
    void Update(); ///< once a frame
    void DoStand();

    int GetID() const { return mID; }
    NPCState GetCurState() const { return mCurState; }
    bool isTalking() const { return instWordBalloon.visible; }

private:
    enum Direction { NONE, RIGHT, LEFT, DOWN, UP };

    bool hasArrived() const;
    void walkOn();
    void putOn(std::size_t point); ///< and looks towards the next
    void become(NPCState state);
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
    CRoute mPointArray; ///< as it walks them
    std::size_t mCurPointIndex = 0;
    Point mTarget;
    int mStandCount = 0;
    std::vector<std::string> mpNPCWordsArray;
    const DisplayObject* mpRectForAutoDisplayWords = nullptr;
};

#pragma once

#include "game/display/PageWorldMap/CSectionFlag.h"
#include "game/display/Simple/DragScroll.h"

/// The world map. It is larger than the screen, so the player drags it. Clouds cover the sections that aren't open yet.
/// An animated path leads to a new section.
class CWorldMap : public Clip {
public:
    explicit CWorldMap(const ArtNode& art);

    std::function<void()> travelled; ///< called when the player goes to another section

    void Build();                   ///< if there is a new section, a cloud covers it until the path is drawn
    void BeginDoneAndToDoSection(); ///< draws the path to the new section
    void stopShowingWay();          ///< stops the animation; the path is drawn again at the next visit
    void GoSection(int section_id); ///< moves the player to the section, which the town then shows

    /// Whether the next section was just unlocked, and the path to it hasn't been drawn yet. Until then, the client has
    /// no record of the new section.
    static bool hasNewSection();

private:
    enum class State { Idle, DrawsPath, PathDrawn };
    static constexpr int places = 64;

    void show();
    void floatIsle();
    void follow();
    void tapped();
    void OnSelectSection(int index);
    void OnSelectSectionSimple(int index);

    std::vector<CSectionFlag*> mSectionArray = parts<CSectionFlag>("instSection_", places);
    std::vector<Clip*> mPathClipArray = parts<Clip>("instPath_", places - 1);
    std::vector<DisplayObject*> clouds = parts<DisplayObject>("instCloud_", places);
    DisplayObject& instEventSection1 = part("instEventSection1");
    CDrovDragScrollX scroll_x_;
    CDrovDragScrollY scroll_y_;
    Listening frames_;
    State mState = State::Idle;
    int mLatestSectionIndex = 0;
    bool newSectionAni = false; ///< whether the path to the newest section still has to be drawn
};

#pragma once

#include "game/display/PageWorldMap/CSectionFlag.h"
#include "game/display/Simple/DragScroll.h"

/// The painted map, larger than the screen, which the player drags. Clouds lie over what isn't open yet; a new place
/// shows its path first.
class CWorldMap : public Clip {
public:
    explicit CWorldMap(const ArtNode& art);

    std::function<void()> travelled; ///< the player goes to another place

    void Build(bool shows_way);     ///< with the way still to be shown when a new place has never been entered
    void BeginDoneAndToDoSection(); ///< shows the way that Build has left out
    void stopShowingWay();          ///< who goes meanwhile sees it the next time
    void GoSection(int section_id); ///< the town moves there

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
    bool newSectionAni = false; ///< the way to the newest place is still to be shown
};

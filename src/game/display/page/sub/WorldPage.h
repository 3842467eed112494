#pragma once

#include "game/display/PageWorldMap/CWorldMap.h"
#include "game/display/page/Page.h"

/// The world map, on which the player moves to another section. Clouds cover the map. They open at the beginning, and
/// close before the player leaves the page, except by the back key.
class WorldPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;
    bool isBusy() const override { return true; } ///< dialogs wait until the player has left the map

private:
    enum class State { Idle, Opens, Closes };

    void move(State state);
    void follow();
    void gotoClose() override;
    void chkAndViewEventMap();
    void askForEvent();

    CWorldMap& instWorldMap_0 = part("instWorldMap_0");
    Clip& instCloudOpen = part("instCloudOpen");
    Clip& instCloudClose = part("instCloudClose");
    Clip& instEventSection1 = part("instWorldMap_0.instEventSection1");
    Listening frames_;
    State mState = State::Idle;
};

#pragma once

#include "game/display/page/Page.h"

/// The land behind the town's screens.
class BgPage : public Page {
public:
    using Page::Page;

    void setMap(const std::string& name);

private:
    Bitmap& instBg = part("instBg");
    std::string wanted; ///< the land asked for last: a late picture of another one stays away
    std::string shown_map;
};

#pragma once

#include "game/display/page/Page.h"

/// The picture behind the town's screens.
class BgPage : public Page {
public:
    using Page::Page;

    void setMap(const std::string& name);

private:
    Bitmap& instBg = part("instBg");
    std::string wanted; ///< name of the picture that was requested last
    std::string shown_map;
};

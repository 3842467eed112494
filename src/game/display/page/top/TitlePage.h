#pragma once

#include "game/display/page/Page.h"

/// The first screen of every run. With the service ended it shows the notice of that, whose closing ends the game.
class TitlePage : public Page {
public:
    using Page::Page;

    void onActivated(const Arguments& arguments) override;
};

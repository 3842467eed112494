#pragma once

#include "game/common/ConquestEngine.h"
#include "game/display/page/Page.h"

/// The screen of the conquests. A separate module contains the conquests themselves. If the module is missing, shows a
/// notice and a button that closes the screen.
class CQPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated(int kind);
    void gotoClose() override;

private:
    std::shared_ptr<ConquestEngine> engine_;
    Registration exits_;
    int kind_ = 0;
};

#pragma once

#include "game/common/ConquestEngine.h"
#include "game/display/page/Page.h"

/// The screen of the conquests. A module plays them; who comes without one is led back.
class CQPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated(int kind);
    void gotoClose() override; ///< also when the module tells that the player leaves

private:
    std::shared_ptr<ConquestEngine> engine_;
    Registration exits_;
    int kind_ = 0;
};

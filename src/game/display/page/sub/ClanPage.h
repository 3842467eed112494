#pragma once

#include "game/display/page/Page.h"

/// The fan clan of the player's guild: the streamer whom the clan supports, its buffs, and buttons for
/// its board and ranking.
class ClanPage : public Page {
public:
    using Page::Page;

    static void load(); ///< loads the clan, then opens the page

    void onCreated() override;
    void onActivated() override { onChanged(); }
    void onChanged() override;

private:
    void updateBuff();

    TextField& text_state1 = part("text_state1");
    TextField& text_state2 = part("text_state2");
    Registration ticks_; ///< the countdown of the running buff
};

#include "game/display/PageFrame/ConquestBadge.h"

#include <algorithm>

#include "game/data/bean/Conquest.h"
#include "game/display/CDrovutil.h"
#include "lib/L.h"

const Announce<ConquestBadge> announced;

/// Shows the conquest's state for six seconds, then the remaining time for four seconds, and so on.
void ConquestBadge::Build(const GcqMainModel* schedule)
{
    constexpr int soon = 2, running = 5;

    const int state = schedule ? schedule->getStateView() : 0;
    visible = state == soon || state == running;
    if (!visible) return;
    const int left =
        std::max(0, state == soon ? schedule->next_remain_updater.count : schedule->ing_remain_updater.count);
    text_remain.setText(left % 10 <= 3  ? CDrovutil::ConvertTimeString(left)
                        : state == soon ? L::g("UI_FRAME_IMAGE_VIEW_CONQUEST_READY", schedule->name)
                                        : L::g("UI_FRAME_IMAGE_VIEW_CONQUEST_PROGRESS", schedule->name));
}

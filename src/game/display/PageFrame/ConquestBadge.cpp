/*
 * Turns a conquest's schedule into the badge's visibility and one line of text. Build remembers
 * nothing between calls, so it has to run again whenever the countdown changes.
 */
#include "game/display/PageFrame/ConquestBadge.h"

#include <algorithm>

#include "game/data/bean/Gcq.h"
#include "game/display/CDrovutil.h"
#include "lib/L.h"

const Announce<ConquestBadge> announced;

/// Shows the conquest's state for six seconds, then the remaining time for four seconds, and so on.
void ConquestBadge::Build(const GcqMainModel* schedule)
{
    using StateView = GcqMainModel::StateView;

    // A null schedule counts as closed, so the code after the visibility check can use the
    // pointer.
    const StateView state = schedule ? schedule->getStateView() : StateView::Closed;
    const bool is_soon = state == StateView::Soon;
    visible = is_soon || state == StateView::Open;
    if (!visible) return;
    const int left = std::max(0, is_soon ? schedule->next_remain_updater.count : schedule->ing_remain.count);
    // The last digit decides: 23 to 20 seconds show the time, 19 to 14 the conquest's name.
    text_remain.setText(left % 10 <= 3 ? CDrovutil::ConvertTimeString(left)
                        : is_soon      ? L::g("UI_FRAME_IMAGE_VIEW_CONQUEST_READY", schedule->name)
                                       : L::g("UI_FRAME_IMAGE_VIEW_CONQUEST_PROGRESS", schedule->name));
}

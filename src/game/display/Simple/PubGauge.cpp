/*
 * Shows the count as text and as a mask width: 5 of 10 gives 92.
 */
#include "game/display/Simple/PubGauge.h"

#include "lib/StringUtil.h"

const Announce<PubGauge> announced;

void PubGauge::Build(int count, int full, int background)
{
    text_count.setText(StringUtil::outOf(count, full));
    insMask.setWidth(count > 0 && full > 0 ? int(maxWidth * count / full) : 0);
    bg.stopAt(background);
}

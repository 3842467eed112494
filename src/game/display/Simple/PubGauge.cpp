#include "game/display/Simple/PubGauge.h"

#include "lib/NumUtil.h"

const Announce<PubGauge> announced;

void PubGauge::Clear()
{
    text_count.setText("");
    insMask.setWidth(0);
    bg.stopAt(1);
}

void PubGauge::Build(double count, double full, int background)
{
    text_count.setText(NumUtil::shortest(count) + "/" + NumUtil::shortest(full));
    insMask.setWidth(count > 0 && full > 0 ? int(maxWidth * count / full) : 0);
    bg.stopAt(background);
}

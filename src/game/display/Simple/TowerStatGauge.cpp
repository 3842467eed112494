/*
 * Shows a value as text and as a bar.
 */
#include "game/display/Simple/TowerStatGauge.h"

#include <cmath>

#include "lib/NumUtil.h"

const Announce<TowerStatGauge> announced;

void TowerStatGauge::Clear()
{
    text_num.setText("");
    gauge.setWidth(0);
}

void TowerStatGauge::Build(double value, double full, const std::string& prefix)
{
    // Rounds to one decimal, so 1.26 becomes "x1.3"; the bar below uses the unrounded value.
    text_num.setText(prefix + NumUtil::fixed(std::round(value * 10) / 10, 1));
    gauge.setWidth(value > 0 && full > 0 ? int(maxWidth * value / full) : 0);
}

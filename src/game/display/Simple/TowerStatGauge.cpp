#include "game/display/Simple/TowerStatGauge.h"

#include <cstdio>

const Announce<TowerStatGauge> announced;

void TowerStatGauge::Clear()
{
    text_num.setText("");
    gauge.setWidth(0);
}

void TowerStatGauge::Build(double value, double full, const std::string& prefix)
{
    char number[32];
    std::snprintf(number, sizeof number, "%.1f", std::round(value * 10) / 10);
    text_num.setText(prefix + number);
    gauge.setWidth(value > 0 && full > 0 ? int(maxWidth * value / full) : 0);
}

#pragma once

#include "platform/Classes.h"
#include "platform/TextField.h"

/// One stat of a tower, compared with the highest possible value.
class TowerStatGauge : public Clip {
public:
    using Clip::Clip;

    void Clear();
    void Build(double value, double full, const std::string& prefix = "x");

private:
    DisplayObject& gauge = part("gauge");
    DisplayObject& insMask = part("insMask");
    TextField& text_num = part("text_num");
    const int maxWidth = int(insMask.width());
};

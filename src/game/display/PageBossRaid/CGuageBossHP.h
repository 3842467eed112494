#pragma once

#include <cstdint>

#include "platform/Classes.h"
#include "platform/TextField.h"

/// The remaining health of the raid's boss.
class CGuageBossHP : public Clip {
public:
    using Clip::Clip;

    void Build(); ///< shows the current state of `RaidData::raid`

private:
    DisplayObject& instMask = part("instMask");
    TextField& instTxt = part("instTxt");
};

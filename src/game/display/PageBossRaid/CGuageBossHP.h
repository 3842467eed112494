#pragma once

#include <cstdint>

#include "platform/Classes.h"
#include "platform/TextField.h"

/// How much health the raid's boss has left.
class CGuageBossHP : public Clip {
public:
    using Clip::Clip;

    void Build(); ///< as the raid's record says

private:
    DisplayObject& instMask = part("instMask");
    TextField& instTxt = part("instTxt");
};

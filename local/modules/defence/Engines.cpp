// The tower-defence engine and the conquest. So far they are empty stages.

#include "platform/Classes.h"

namespace {

struct Play3Base : Clip {
    using Clip::Clip;
};

struct CQ : Clip {
    using Clip::Clip;
};

const Announce<Play3Base> defence("game.play3.Play3Base");
const Announce<CQ> conquest("game.cq.CQ");

} // namespace

// The conquest. So far it is an empty stage.

#include "platform/Classes.h"

namespace {

struct CQ : Clip {
    using Clip::Clip;
};

const Announce<CQ> conquest("game.cq.CQ");

} // namespace

#pragma once

#include "platform/Button.h"
#include "platform/Classes.h"

/// Stands where a screen has not been built yet: says so, and closes.
template <class Kind>
class Placeholder : public Kind {
public:
    using Kind::Kind;

    static std::shared_ptr<Placeholder> make()
    {
        return std::make_shared<Placeholder>(ArtNode::file("game/display/Placeholder.xml", "symbol"));
    }
};

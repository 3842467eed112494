#pragma once

#include <vector>

#include "platform/Container.h"
#include "platform/TextField.h"
#include "rules/Battle.h"

namespace defence {

/// The heaviest blows as numbers that rise above whom they struck.
class Numbers : public Container {
public:
    void clear();
    void frame(const Battle& battle);

private:
    bool hasRoom(const Enemy& enemy) const;
    void add(const Enemy& enemy);

    struct Risen {
        TextField* text;
        int age;
    };

    std::vector<Risen> risen_;
};

} // namespace defence

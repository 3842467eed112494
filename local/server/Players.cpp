#include "Players.h"

#include "Rivals.h"

bool Players::isTaken(const World& asking, const std::string& name)
{
    return find(asking, name) || Rivals::named(name);
}

#pragma once

#include <string>
#include <vector>

#include "Reply.h"
#include "squads/Squad.h"

/// Another player, as world/rivals.xml makes them.
struct Rival {
    int id = 0;
    std::string name, guild_name;
    int level = 0;
    double might = 0; ///< from 0, the weakest, to 1
    Record temper;
    Squad squad;
    int power = 0;       ///< of the squad
    double strength = 0; ///< the same, with its line-up

    void tell(const World& world, Reply::Element row) const; ///< who he is, in any ranking or list
};

namespace Rivals {

const std::vector<Rival>& all();             ///< the strongest first
const Rival& find(int id);                   ///< the first one when there is none
const Rival* named(const std::string& name); ///< null when nobody is called so; capitals don't matter

} // namespace Rivals

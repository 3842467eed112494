#pragma once

#include <string>
#include <vector>

#include "Reply.h"
#include "squads/Squad.h"

/// A simulated player, generated from world/rivals.xml.
struct Rival {
    int id = 0;
    std::string name, guild_name;
    int level = 0;
    double might = 0; ///< 0 for the weakest simulated player, 1 for the strongest, and 0.5 in the middle
    Record temper;
    Squad squad;
    int power = 0; ///< the squad's power

    void write(const World& world, Reply::Element row) const; ///< adds the fields that all rankings and lists show
};

namespace Rivals {

const std::vector<Rival>& all(); ///< returns all simulated players, the strongest first
const Rival& find(int id);       ///< returns the simulated player with this id, or the first one if the id is unknown
const Rival* named(const std::string& name); ///< returns the simulated player with this name, or null; ignores case

} // namespace Rivals

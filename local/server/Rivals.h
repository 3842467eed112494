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
    double might = 0; ///< from 0, the weakest, to 1
    Record temper;
    Squad squad;
    int power = 0;       ///< the squad's power
    double strength = 0; ///< the squad's power, with the bonus of its line-up

    void tell(const World& world, Reply::Element row) const; ///< adds the fields that all rankings and lists show
};

namespace Rivals {

const std::vector<Rival>& all();             ///< the strongest first
const Rival& find(int id);                   ///< the first rival if none has this id
const Rival* named(const std::string& name); ///< null if nobody has this name; ignores case

} // namespace Rivals

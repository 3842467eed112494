// Each hero has a tower. These actions place the towers on the map, and upgrade them.

#include <algorithm>

#include "Actions.h"
#include "Tables.h"

namespace {

// Stores which hero's tower stands at each of a section's eight places, and raises a tower's level
// along one of two upgrade lines. A deployment replaces the whole section: the request has a hero
// for each place, and `sub_type` has one character for each place, the line of its tower. An
// upgrade pays medals for the next step in HeroUpgradeModelList.
constexpr int places = 8;

const Actions towers{
    {"defence/doDeploy",
     [](Turn& turn) {
         const Record section = turn.the("section");
         const std::string lines = turn.text("sub_type");
         // The length is checked first because the loop reads one character for each place.
         turn.need(lines.size() == places, "inavlid_sub_type");
         std::vector<int> heroes;
         bool has_placed = false;
         for (int place = 1; place <= places; ++place) {
             const std::string field = "h" + std::to_string(place);
             const int hero = turn.number(field);
             const char line = lines[place - 1];
             if (hero > 0) {
                 turn.need(bool(turn.world.find("hero", "hero_id", hero)), "invalid_owner");
                 // `heroes` collects those placed so far in this request, so a hero named for two
                 // places is refused.
                 turn.need(std::count(heroes.begin(), heroes.end(), hero) == 0, "already_exist_hero");
                 turn.need(line == '1' || line == '2', "inavlid_sub_type");
                 heroes.push_back(hero);
             }
             // This must compare before the next line overwrites the field. Moving a hero counts
             // as placing; emptying a place or sending the same hero again doesn't.
             has_placed |= hero > 0 && section[field] != hero;
             section[field] = hero;
         }
         section["sub_type"] = lines;
         if (has_placed) turn.count("DeployTowerCount");
         turn.answer(section);
     }},
    {"hero/doUpgrade",
     [](Turn& turn) {
         const Record hero = turn.the("hero");
         const int line = turn.number("sub_type");
         turn.need(line == 1 || line == 2, "inavlid_sub_type");
         const std::string built = "sub_type" + std::to_string(line);
         const std::string type = Tables::find("HeroModelList", "id", hero["hero_id"])["type"].text();
         // A tower at level 2 of its line looks for the row with `class_level` 3. If there is
         // none, the line is complete.
         const Record step =
             Tables::find("HeroUpgradeModelList", "hero_type", type, "sub_type", line, "class_level", hero[built] + 1);
         turn.need(bool(step), "already_max_class_level");
         turn.need(hero["level"] >= step["req_level"], "not_enough_hero_level");
         turn.pay("medal", step["req_medal"]);
         hero[built] += 1;
         turn.count("TowerUpgradeCount");
         turn.answer(hero);
     }},
};

} // namespace

#include "Strength.h"

#include <algorithm>

#include "Equipment.h"
#include "Guilds.h"
#include "Tables.h"

namespace {

constexpr double enhancement_share = 0.15, ///< the share by which each enhancement raises a hero's strength
    evolution_share = 0.1;                 ///< the share by which each evolution strengthens a piece of equipment

double levelled(const Record& model, const std::string& stat, int level)
{
    return model["base_" + stat].real() + (level - 1) * model["diff_" + stat].real();
}

/// Returns the share by which a complete set of equipment raises `stat`; 0 without a complete set.
double shareOfSet(const Records& worn, const std::string& stat)
{
    constexpr const char* members[] = {"equip1", "equip2", "equip3", "equip4", "equip5", "equip6"};
    for (const Record& set : Tables::rows("EquipSetModelList")) {
        const auto belongs = [&](const Record& piece) {
            return std::ranges::any_of(members, [&](const char* member) { return set[member].is(piece["equip_id"]); });
        };
        if (std::ranges::count_if(worn, belongs) >= set["max_count"]) return set[stat].real();
    }
    return 0;
}

} // namespace

int Strength::ofHero(const Record& hero, const std::string& stat)
{
    const int own = int(levelled(Tables::find("HeroModelList", "id", hero["hero_id"]), stat, hero["level"]));
    if (stat == "range") return own; // enhancements don't increase the range
    return int(own * (1 + hero["enhance"] * enhancement_share));
}

int Strength::ofPiece(const Record& piece, const std::string& stat)
{
    const Record model = Tables::find("EquipModelList", "id", piece["equip_id"]);
    return int(levelled(model, stat, piece["level"]) * (1 + piece["enhance_level"] * evolution_share));
}

Records Strength::wornBy(const World& world, const Record& hero)
{
    const auto isBare = [&](const auto& place) { return hero[place.first] <= 0; };
    // Saves time, because most heroes wear nothing, and all heroes are updated after each action.
    if (std::ranges::all_of(Equipment::places, isBare)) return {};
    Records worn = world.all("equip");
    std::erase_if(worn, [&](const Record& piece) { return !piece["hero_id"].is(hero["hero_id"]); });
    return worn;
}

int Strength::of(const Record& hero, const Records& worn, const std::string& stat)
{
    int sum = ofHero(hero, stat);
    for (const Record& piece : worn) sum += ofPiece(piece, stat);
    return sum;
}

int Strength::of(const World& world, const Record& hero, const std::string& stat)
{
    return of(hero, wornBy(world, hero), stat);
}

int Strength::inBattle(const World& world, const Record& hero, const Records& worn, const std::string& stat)
{
    return Guilds::withBuff(world, stat.c_str(), int(of(hero, worn, stat) * (1 + shareOfSet(worn, stat))));
}

int Strength::inBattle(const World& world, const Record& hero, const std::string& stat)
{
    return inBattle(world, hero, wornBy(world, hero), stat);
}

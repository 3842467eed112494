#include "Strength.h"

#include "Guilds.h"
#include "Tables.h"

namespace {

constexpr double mark_share = 0.15, evolution_share = 0.1; ///< that each adds to what level and grade give

double levelled(const Record& model, const std::string& stat, int level)
{
    return model["base_" + stat].real() + (level - 1) * model["diff_" + stat].real();
}

bool wearsAnything(const Record& hero)
{
    for (const char* place : {"equip1", "equip2", "equip3", "equip4", "equip5", "equip6"})
        if (hero[place] > 0) return true;
    return false;
}

} // namespace

int Strength::ofHero(const Record& hero, const std::string& stat)
{
    const int own = int(levelled(Tables::find("HeroModelList", "id", hero["hero_id"]), stat, hero["level"]));
    return stat == "range" ? own : int(own * (1 + hero["enhance"] * mark_share)); // marks don't lengthen his arm
}

int Strength::ofPiece(const Record& piece, const std::string& stat)
{
    const Record model = Tables::find("EquipModelList", "id", piece["equip_id"]);
    return int(levelled(model, stat, piece["level"]) * (1 + piece["enhance_level"] * evolution_share));
}

int Strength::of(const World& world, const Record& hero, const std::string& stat)
{
    int sum = ofHero(hero, stat);
    if (!wearsAnything(hero)) return sum; // as most do, and all are asked after each action
    for (const Record& piece : world.all("equip"))
        if (piece["hero_id"].is(hero["hero_id"])) sum += ofPiece(piece, stat);
    return sum;
}

int Strength::inBattle(const World& world, const Record& hero, const std::string& stat)
{
    return Guilds::withBuff(world, stat.c_str(), of(world, hero, stat));
}

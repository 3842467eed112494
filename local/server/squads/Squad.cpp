/*
 * Builds squads from the player's records or from a hero's id, and rates them. `Strength` supplies
 * each fighter's values, with equipment for the player's heroes and without it for guardians and
 * bosses. One formula turns health, attack and speed into power, which ranks the heroes and also
 * sets how far a guardian is scaled. A boss stores its power separately, because its health is set
 * independently. Places must be set before neighbours are looked up.
 */
#include "Squad.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "Odds.h"
#include "Strength.h"
#include "Tables.h"

namespace {

constexpr int places = 8, rune_slots = 7;

int skillsOf(int hero_id)
{
    const pugi::xml_node model = Tables::find("HeroModelList", "id", hero_id).node();
    // The result is 1 to 3, so that `exactPower()` can use it, less 1, as an index into
    // `of_skills`.
    return 1 + bool(model.child("skill2_data")) + bool(model.child("skill3_data"));
}

/// Returns the value that `Fighter::power()` rounds.
double exactPower(const Fighter& fighter)
{
    constexpr double scale = 0.3, of_skills[] = {1, 1.2, 1.42};
    return scale * of_skills[skillsOf(fighter.hero_id) - 1] * std::sqrt(fighter.hp * fighter.atk * fighter.speed);
}

/// Creates a guardian whose `Fighter::power()` is `power`.
Fighter guardianOf(int hero_id, double power)
{
    Fighter fighter = Squads::fighter(hero_id, 1, 0);
    // Health and attack both grow by this factor, and the square root in `exactPower()` turns its
    // square back into the factor: from 100 to 500, both grow 5 times, and so does the power. The
    // lower bound of 1 prevents a division by zero.
    const double stronger = power / std::max(1.0, exactPower(fighter));
    fighter.hp *= stronger;
    fighter.atk *= stronger;
    fighter.is_guardian = true;
    return fighter;
}

} // namespace

int Fighter::power() const
{
    return int(std::lround(exactPower(*this)));
}

std::string Fighter::race() const
{
    return Tables::find("HeroModelList", "id", hero_id)["type"].text();
}

int Squad::power() const
{
    if (isBoss()) return boss_power;
    int sum = 0;
    for (const Fighter& fighter : fighters) sum += fighter.power();
    return sum;
}

bool Squad::isBesideOwnRace(const Fighter& fighter) const
{
    // The fighter is usually in this list too, but can't match itself, because a place isn't its
    // own neighbour.
    return std::ranges::any_of(fighters, [&](const Fighter& other) {
        return Odds::areNeighbours(other.place, fighter.place) && other.race() == fighter.race();
    });
}

const Fighter& Squad::leader() const
{
    // If races are equally frequent, the first such fighter in the list wins. The squad must not
    // be empty, because the result is dereferenced.
    return *std::ranges::max_element(fighters, {}, [this](const Fighter& fighter) {
        return std::ranges::count(fighters, fighter.race(), &Fighter::race);
    });
}

double Squad::rune(const std::string& type) const
{
    const auto known = runes.find(type);
    return known == runes.end() ? 0 : known->second;
}

/// Returns how much the runes help in a battle. Health and damage have the same weight. The constants are measured: for
/// example, only blows can miss or be critical, so these runes don't help the skills.
double Squad::helpOfRunes() const
{
    constexpr double of_skills = 0.15, of_blows = 0.65, of_dodges = 1.2, most_hits = 0.33, most_dodges = 0.6;
    double races = 0;
    // A race's rune counts only for that race's share of the squad: "HeavenAtk" of 0.2 with two
    // Heaven fighters among four adds 0.1.
    for (const Fighter& fighter : fighters) races += rune(fighter.race() + "Atk") / double(fighters.size());
    const double damage = (1 + rune("Atk") + races) * (1 + rune("Spd")) * (1 + of_skills * rune("SkillRate")) *
                          (1 + of_blows * (std::min(most_hits, rune("HitRate")) + rune("CriRate")));
    // The cap on dodges keeps the divisor at 1 - 1.2 * 0.6 = 0.28 or more, so it can't reach zero.
    const double health = (1 + rune("Health")) / (1 - of_dodges * std::min(most_dodges, rune("DodgeRate")));
    // The square root gives a value on the scale of `Fighter::power()`: with only "Atk" at 0.21,
    // damage is 1.21 and health 1, so the result is 0.1.
    return std::sqrt(damage * health) - 1;
}

Squad Squads::of(const World& world)
{
    Squad squad{.name = world.the("player")["name"].text()};
    const Record line_up = world.the("player_pvp"), worn = world.the("player_equip");
    // An empty place is skipped, and the heroes after it keep their own places, so the line-up can
    // have gaps.
    for (int place = 1; place <= places; ++place)
        if (const Record hero = world.find("hero", "hero_id", line_up["hero" + std::to_string(place)])) {
            squad.fighters.push_back(fighter(world, hero));
            squad.fighters.back().place = place;
        }
    // Runes of the same type add up: two that are worth 0.08 each give 0.16.
    for (int slot = 1; slot <= rune_slots; ++slot)
        if (const Record rune = Tables::find("RuneModelList", "id", worn["rune" + std::to_string(slot)]))
            squad.runes[rune["type"].text()] += rune["value"].real();
    return squad;
}

std::vector<Fighter> Squads::strongest(const World& world)
{
    std::vector<Fighter> fighters;
    for (const Record& hero : world.all("hero")) fighters.push_back(fighter(world, hero));
    std::ranges::stable_sort(fighters, std::greater(), &Fighter::power);
    // The list is already sorted, so this drops the weakest. The minimum keeps `resize()` from
    // adding blank fighters if the player has fewer heroes than slots.
    fighters.resize(std::min(fighters.size(), std::size_t(int(world.the("player")["squad_slot_max"]))));
    arrange(fighters);
    return fighters;
}

void Squads::arrange(std::vector<Fighter>& fighters)
{
    // The order in which places are filled. Each place is next to the previous one, however many places are open.
    constexpr int way[] = {4, 3, 2, 1, 5, 6, 7, 8};

    std::map<std::string, int> count;
    for (const Fighter& fighter : fighters) ++count[fighter.race()];
    // The race's name breaks ties between equally frequent races; otherwise two Dark and two
    // Heaven heroes could stay mixed. Within a race, the previous order remains.
    std::ranges::stable_sort(fighters, std::greater(), [&](const Fighter& fighter) {
        const std::string race = fighter.race();
        return std::pair(count[race], race);
    });
    auto next = fighters.begin();
    // Places beyond the number of fighters are left out: three fighters get 3, 2 and 1, in this
    // order.
    for (const int place : way)
        if (place <= int(fighters.size())) next++->place = place;
}

Fighter Squads::fighter(const World& world, const Record& hero)
{
    return fighter(world, hero, Strength::wornBy(world, hero));
}

Fighter Squads::fighter(const World& world, const Record& hero, const Records& worn)
{
    return {.hero_id = hero["hero_id"],
            .level = hero["level"],
            .hp = double(Strength::inBattle(world, hero, worn, "hp")),
            .atk = double(Strength::inBattle(world, hero, worn, "atk")),
            .speed = double(Strength::of(hero, worn, "speed"))};
}

Fighter Squads::fighter(int hero_id, int level, int enhance)
{
    // The document owns the node behind `hero`, so it has to exist until all three values have
    // been calculated.
    pugi::xml_document document;
    const Record hero(document.append_child("hero"));
    hero["hero_id"] = hero_id;
    hero["level"] = level;
    hero["enhance"] = enhance;
    return {.hero_id = hero_id,
            .level = level,
            .hp = double(Strength::ofHero(hero, "hp")),
            .atk = double(Strength::ofHero(hero, "atk")),
            .speed = double(Strength::ofHero(hero, "speed"))};
}

Squad Squads::guardian(int hero_id, int power, double penalty)
{
    return {.fighters = {guardianOf(hero_id, power * (1 - penalty))}};
}

Squad Squads::boss(int hero_id, int power, double hp)
{
    Squad squad = guardian(hero_id, power);
    // Health is replaced only after `guardian()` has scaled the attack to the power, so a boss
    // with more health doesn't strike harder.
    squad.fighters.front().hp = hp;
    // At least 1, because `isBoss()` recognises a boss by a positive value.
    squad.boss_power = std::max(1, power);
    return squad;
}

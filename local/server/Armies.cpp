#include "Armies.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <sstream>

#include "Rivals.h"
#include "Strength.h"

using namespace conquest;

namespace {

/// Lists the five strongest heroes, with three numbers for each. "111 169 1315" is the hero with the id 111, a quarter
/// of the hero's attack, and a quarter of the hero's health.
std::string write(std::vector<Soldier> all)
{
    constexpr int share = 4;
    const auto might = [](const Soldier& one) { return one.atk * one.hp; };
    std::ranges::stable_sort(all, std::greater(), might);
    all.resize(std::min<std::size_t>(all.size(), heroes_each));
    std::string text;
    for (const Soldier& one : all)
        text += (text.empty() ? "" : " ") + std::to_string(one.id) + " " + std::to_string(int(one.atk) / share) + " " +
                std::to_string(int(one.hp) / share);
    return text;
}

} // namespace

std::string Armies::of(const Rival& rival)
{
    std::vector<Soldier> all;
    for (const Fighter& fighter : rival.squad.fighters) all.push_back({fighter.hero_id, fighter.atk, fighter.hp});
    return write(std::move(all));
}

std::string Armies::of(const World& world)
{
    std::vector<Soldier> all;
    for (const Record& hero : world.all("hero"))
        all.push_back({hero["hero_id"], double(Strength::inBattle(world, hero, "atk")),
                       double(Strength::inBattle(world, hero, "hp"))});
    return write(std::move(all));
}

std::vector<Soldier> Armies::read(const std::string& text)
{
    std::istringstream words(text);
    std::vector<Soldier> army;
    for (Soldier soldier; words >> soldier.id >> soldier.atk >> soldier.hp;) army.push_back(soldier);
    return army;
}

double Armies::might(const std::string& army)
{
    double sum = 0;
    for (const Soldier& soldier : read(army)) sum += std::sqrt(soldier.atk * soldier.hp);
    return sum;
}

/// Caches the results: they are needed often, and the heroes of simulated players never change.
double Armies::might(const Rival& rival)
{
    static std::map<int, double> known;
    const auto [found, is_new] = known.try_emplace(rival.id);
    if (is_new) found->second = might(of(rival));
    return found->second;
}

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstdio>
#include <map>
#include <thread>

#include "Campaigner.h"
#include "Tables.h"
#include "nameOf.h"

using namespace defence;

namespace {

constexpr int second_section = 2;

struct Trial {
    int section, idx;
    Battle::Documents documents;
    std::map<int, int> comers; ///< number of enemies, by monster id
    double strength;           ///< multiplies the enemies' hit points
    /// The `strength` at which the player loses half of the lives, as a logarithm. There is one value for each way of
    /// casting skills.
    std::array<double, casters.size()> held{};

    double heldByAll() const { return (held[0] + held[1] + held[2]) / double(held.size()); }
};

/// Returns the normal and elite battles of the campaign, except those of section 1, which are made for beginners.
std::vector<Trial> trialsOf(const Journey& journey)
{
    std::vector<Trial> trials;
    for (int section = second_section; section <= lastSection(); ++section)
        for (const Record& stage : stagesOf(section, normal, 1, battles_of_section)) {
            Trial trial{section, stage["idx"], documentsOf(stage, journey), {}, 0};
            const std::string script = trial.documents.script.text();
            trial.strength = std::atof(script.c_str());
            for (const Script::Arrival& arrival : Script(script).arrivals) ++trial.comers[arrival.enemy];
            trials.push_back(std::move(trial));
        }
    return trials;
}

void fight(Trial& trial, const std::vector<Element>& defenders, const Models& models)
{
    constexpr double escaped = 10 / 3.0; ///< takes half of the player's 20 lives, because each enemy takes 3
    constexpr double range = 200;
    Battle::Documents documents = trial.documents;
    for (const Element& heroes : defenders) {
        documents.heroes = heroes;
        for (std::size_t i = 0; i < casters.size(); ++i)
            trial.held[i] += std::log(strengthOf(models, documents, casters[i], escaped, trial.strength / range,
                                                 trial.strength * range)) /
                             double(defenders.size());
    }
}

using Toughness = std::map<int, double>; ///< how tough each monster is, by monster id

double sumOf(const Trial& trial, const Toughness& tough)
{
    double sum = 0;
    for (const auto& [monster, count] : trial.comers) sum += count * tough.at(monster);
    return sum;
}

/// Returns the average of `value` for each section of the campaign.
template <class Value>
std::map<int, double> bySection(const std::vector<Trial>& trials, Value value)
{
    std::map<int, double> sums;
    for (const Trial& trial : trials) sums[trial.section] += value(trial) / battles_of_section;
    return sums;
}

/// Estimates how tough each monster is. `today` contains the current estimates. If a battle is harder than the other
/// battles of its section, its monsters must be tougher than estimated.
Toughness fit(const std::vector<Trial>& trials, const Toughness& today)
{
    constexpr int steps = 300;
    /// `trust`: how strongly the new values are kept close to the current ones. This matters most for rare monsters.
    constexpr double step = 0.5, trust = 0.5;

    Toughness tough = today;
    for (int i = 0; i < steps; ++i) {
        const auto holds = [&](const Trial& trial) { return trial.heldByAll() + std::log(sumOf(trial, tough)); };
        const std::map<int, double> usual = bySection(trials, holds);
        std::map<int, double> more, weight;
        for (const Trial& trial : trials)
            for (const auto& [monster, count] : trial.comers) {
                const double share = count * tough[monster] / sumOf(trial, tough);
                more[monster] += share * (usual.at(trial.section) - holds(trial));
                weight[monster] += share * share;
            }
        for (auto& [monster, value] : tough) {
            const double known = std::log(today.at(monster) / value);
            value *= std::exp(step * (more[monster] + trust * known) / (weight[monster] + trust));
        }
    }
    return tough;
}

/// Returns the attribute `foes` for each section: a factor for the enemies' health. With this factor, the section is as
/// hard as the average of the sections before and after it.
std::map<int, double> foesOfSections(const std::vector<Trial>& trials, const Toughness& today, const Toughness& tough)
{
    constexpr int around = 4;

    std::map<int, double> hard = bySection(trials, [&](const Trial& trial) {
        return std::log(trial.strength * sumOf(trial, today) / sumOf(trial, tough)) - trial.heldByAll();
    });
    std::map<int, double> foes;
    for (const auto& [section, value] : hard) {
        const int width = std::min({around, section - second_section, lastSection() - section});
        double even = 0;
        for (int near = section - width; near <= section + width; ++near) even += hard[near] / (2 * width + 1);
        const Record::Field today = Tables::find("SectionModelList", "id", section)["foes"];
        foes[section] = std::exp(even - value) * (today.text().empty() ? 1 : today.real());
    }
    return foes;
}

/// Finds normal battles that are much harder than the average of their section. Returns the attributes that make them
/// easier in places.xml, for each section: ` foes5="0.93"` reduces the enemies' health in battle 5 to 93 %.
std::map<int, std::string> easedBattles(const std::vector<Trial>& trials, const Toughness& tough)
{
    constexpr double wall = 0.2, bearable = 0.1;

    /// How easy each battle is, compared with the average of its section: 0 is average, and negative values are harder.
    /// The keys are the section and the battle. Of the three ways of casting skills, the one with the worst result
    /// counts.
    std::map<std::pair<int, int>, double> least;
    for (std::size_t caster = 0; caster < casters.size(); ++caster) {
        const auto holds = [&](const Trial& trial) { return trial.held[caster] + std::log(sumOf(trial, tough)); };
        const std::map<int, double> usual = bySection(trials, holds);
        for (const Trial& trial : trials) {
            double& value = least[{trial.section, trial.idx}];
            value = std::min(value, holds(trial) - usual.at(trial.section));
        }
    }
    std::map<int, std::string> eased;
    for (const auto& [battle, value] : least) {
        if (value > -wall || battle.second > normal_battles) continue;
        char foes[32];
        std::snprintf(foes, sizeof foes, " foes%d=\"%.2f\"", battle.second, std::exp(value + bearable));
        eased[battle.first] += foes;
    }
    return eased;
}

} // namespace

void measureMonsters(const Models& models, const Journey& journey)
{
    std::vector<Element> defenders;
    for (const int section : {lastSection() / 5, lastSection() / 2, lastSection() * 9 / 10})
        defenders.push_back(documentsOf(stagesOf(section, normal, 1, 1).front(), journey).heroes);
    std::vector<Trial> trials = trialsOf(journey);
    std::atomic<std::size_t> next = 0;
    std::vector<std::thread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back([&] {
            for (std::size_t trial; (trial = next++) < trials.size();) fight(trials[trial], defenders, models);
        });
    for (std::thread& thread : threads) thread.join();

    Toughness today;
    for (const Trial& trial : trials)
        for (const auto& [monster, count] : trial.comers)
            today[monster] = Tables::find("MonsterModelList", "id", monster)["tough"];
    const Toughness tough = fit(trials, today);
    std::printf("MONSTERS: the measured `tough` for MonsterModelList.xml, and the present value\n\n");
    for (const auto& [monster, value] : tough)
        std::printf("%-3d tough=\"%.0f\"  now %5.0f  %s\n", monster, value, today[monster],
                    Tables::find("MonsterModelList", "id", monster)["name"].text().c_str());
    std::printf("\nSECTIONS: the `foes` for places.xml that make each section as hard as its neighbours, and no battle "
                "much\nharder than the others there\n\n");
    std::map<int, std::string> eased = easedBattles(trials, tough);
    for (const auto& [section, foes] : foesOfSections(trials, today, tough))
        std::printf("%-21s foes=\"%.2f\"%s\n", nameOf(Tables::find("SectionModelList", "id", section)).c_str(), foes,
                    eased[section].c_str());
}

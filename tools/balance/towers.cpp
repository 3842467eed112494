/*
 * Finds out how strong the enemies may be before eight towers fail, and compares line-ups, levels
 * and skills by that number. Both public functions go through `held()`, which puts the heroes from
 * `heroesIn()` into each battle and adds up the results of `strengthOf()`. A sum means little by
 * itself, so each one is divided by the sum of a reference line-up over the same battles. The
 * caller provides the battles, and their own heroes are ignored.
 */
#include <algorithm>
#include <cstdio>

#include "Campaigner.h"
#include "Tables.h"
#include "nameOf.h"

using namespace defence;

namespace {

// `towers` is also the size of the line-up arrays, so `branches` needs exactly this many entries:
// missing ones would have a null `type`. The tables need a record for each branch at every level
// from 1 to `steps`.
constexpr int towers = 8, steps = 4;

/// One of the two ways to upgrade the towers of a race, such as Heaven.
struct Branch {
    const char* type;
    int branch;
};

constexpr Branch branches[towers] = {{"Heaven", 1}, {"Heaven", 2}, {"Dark", 1},   {"Dark", 2},
                                     {"Nature", 1}, {"Nature", 2}, {"Mortal", 1}, {"Mortal", 2}};

/// Returns eight equally strong heroes, who build towers of the upgrade branches in `chosen`. Only the first hero has
/// the skill with the id `skill`.
Element heroesIn(const Branch (&chosen)[towers], int level, int skill = 0)
{
    // `atk` is a double here, which is why `hero_atk` is converted below: it has to read 100, not
    // 100.000000.
    constexpr double atk = 100, speed = 30, reach = 160;

    std::string list;
    for (int place = 1; place <= towers; ++place) {
        // Places count from 1, the array from 0. The hero with the skill builds the tower of
        // `chosen[0]`.
        const Branch& branch = chosen[place - 1];
        const Record step = Tables::find("HeroUpgradeModelList", "hero_type", branch.type, "sub_type", branch.branch,
                                         "class_level", level);
        const double range = reach + step["range"].real();
        list += "<hero><idx>" + std::to_string(place) + "</idx><hero_type>" + branch.type + "</hero_type><sub_type>" +
                std::to_string(branch.branch) + "</sub_type><tower_level>" + std::to_string(level) +
                "</tower_level><atk>" + std::to_string(atk * step["atk"].real()) + "</atk><speed>" +
                std::to_string(speed * step["speed"].real()) + "</speed><range>" + std::to_string(range * range) +
                "</range><hero_atk>" + std::to_string(int(atk)) + "</hero_atk><skill_id>" +
                std::to_string(place == 1 ? skill : 0) + "</skill_id></hero>";
    }
    return Element::parse("<hero_list>" + list + "</hero_list>").root;
}

// Returns the sum of the enemies' strength over all battles. Without a skill, the battles run with
// `leaveIt` instead of `castWell`.
double held(const Models& models, const std::vector<Battle::Documents>& battles, const Branch (&chosen)[towers],
            int level, int skill = 0)
{
    constexpr double lives = 10, weakest = 0.01, strongest = 100;
    double sum = 0;
    // Each battle is copied on purpose: the heroes are replaced, and the caller's list has to stay
    // as it is for the next line-up.
    for (Battle::Documents battle : battles) {
        battle.heroes = heroesIn(chosen, level, skill);
        sum += strengthOf(models, battle, skill > 0 ? castWell : leaveIt, lives, weakest, strongest);
    }
    return sum;
}

} // namespace

void measureTowers(const Models& models, const std::vector<Battle::Documents>& battles)
{
    std::printf(
        "STRENGTH OF THE ENEMIES that eight towers of one kind can stop, in percent of what eight different towers "
        "can stop\n\nlevel      ");
    for (int level = 1; level <= steps; ++level) std::printf("  %4d", level);
    std::printf("\n");
    double mixed[steps];
    // These sums are the reference for both tables below, so they are calculated first. Level 3 is
    // stored in `mixed[2]`.
    for (int level = 1; level <= steps; ++level) mixed[level - 1] = held(models, battles, branches, level);
    for (const Branch& branch : branches) {
        Branch same[towers];
        std::fill(std::begin(same), std::end(same), branch);
        std::printf("%-7s %d", branch.type, branch.branch);
        // Each sum is divided by that of the mixed towers at the same level, so the gain from
        // upgrades doesn't show here. If one kind holds 24 and the mixture 30, the table shows 80.
        for (int level = 1; level <= steps; ++level)
            std::printf("  %4.0f", 100 * held(models, battles, same, level) / mixed[level - 1]);
        std::printf("\n");
        std::fflush(stdout);
    }
    std::printf("\nDifferent towers stop this many times the enemies that they stop at level 1:");
    // The first value is 1.00 by definition. If the sums are 20 and 30 for the first two levels,
    // the second value is 1.50.
    for (const double strength : mixed) std::printf("  %.2f", strength / mixed[0]);
    std::printf("\n");
}

void measureSkills(const Models& models, const std::vector<Battle::Documents>& battles)
{
    constexpr int step = 2;

    // The reference has the same towers at the same level, but no skill. If it reaches 30 and a
    // skill raises that to 33, the skill's line shows 10% stronger.
    const double alone = held(models, battles, branches, step);
    std::printf(
        "SKILLS: how much stronger the enemies may be if one of eight heroes casts the skill at the right moment\n\n");
    for (const Record& known : Tables::rows("skills")) {
        const int id = known["id"];
        const SkillKind* skill = models.skill(id);
        std::printf("%2d %-18s %2d mana, %2d s of cooldown, range %3.0f: %4.0f%% stronger\n", id, nameOf(known).c_str(),
                    skill->cost, skill->delay, skill->reach(),
                    100 * held(models, battles, branches, step, id) / alone - 100);
        std::fflush(stdout);
    }
}

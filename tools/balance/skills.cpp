// build/balance skills: measures how much each skill helps in the campaign.

#include <cstdio>

#include "Campaigner.h"
#include "Tables.h"
#include "nameOf.h"

using namespace defence;

namespace {

/// Returns eight equally strong heroes with different towers. Only the first hero has the skill with the id `skill`.
Element heroesWith(int skill)
{
    constexpr int atk = 100, speed = 30, reach = 160, tower_level = 2;

    std::string list;
    int place = 0;
    for (const char* type : {"Heaven", "Dark", "Nature", "Mortal"})
        for (const int branch : {1, 2}) {
            // There must be a record for each pair of race and branch at level 2. Its "atk" and
            // "speed" are factors for the base values, while its "range" is added to `reach`.
            const Record tower =
                Tables::find("HeroUpgradeModelList", "hero_type", type, "sub_type", branch, "class_level", tower_level);
            // The sum is squared below, not its parts: with a bonus of 20, the reach is 180 and
            // the hero's range is written as 32400.
            const double range = reach + tower["range"].real();
            // Counting comes before use, so the places run from 1 to 8. The hero with the skill is
            // therefore the one of Heaven, branch 1.
            ++place;
            list += "<hero><idx>" + std::to_string(place) + "</idx><hero_type>" + type + "</hero_type><sub_type>" +
                    std::to_string(branch) + "</sub_type><tower_level>" + std::to_string(tower_level) +
                    "</tower_level><atk>" + std::to_string(atk * tower["atk"].real()) + "</atk><speed>" +
                    std::to_string(speed * tower["speed"].real()) + "</speed><range>" + std::to_string(range * range) +
                    "</range><hero_atk>" + std::to_string(atk) + "</hero_atk><skill_id>" +
                    std::to_string(place == 1 ? skill : 0) + "</skill_id></hero>";
        }
    return Element::parse("<hero_list>" + list + "</hero_list>").root;
}

/// Returns how strong the enemies may be, as a sum over all battles.
double held(const Models& models, std::vector<Battle::Documents> battles, int skill)
{
    // `weakest` and `strongest` are passed on for each battle, so the sums of different skills
    // stay comparable.
    constexpr double lives = 10, weakest = 0.01, strongest = 100;
    double sum = 0;
    for (Battle::Documents& battle : battles) {
        // `battles` is a copy of the caller's list, so the heroes of one skill don't stay there
        // for the next call.
        battle.heroes = heroesWith(skill);
        sum += strengthOf(models, battle, castWell, lives, weakest, strongest);
    }
    return sum;
}

} // namespace

void measureSkills(const Models& models, const Journey& journey)
{
    constexpr int none = 0;

    std::vector<Battle::Documents> battles;
    for (const int section : {5, 18, 33, 47, 61})
        battles.push_back(documentsOf(stagesOf(section, normal, normal_battles, normal_battles).front(), journey));
    // The comparison also runs with `castWell`. The two sums differ only in the skill id of the
    // first hero.
    const double alone = held(models, battles, none);
    std::printf(
        "SKILLS: how much stronger the enemies may be if one of eight heroes casts the skill at the right moment\n\n");
    // The percentage compares sums, not single battles: if `alone` is 12 and the sum with the
    // skill is 15, the line shows 100 * 15 / 12 - 100 = 25. A battle that allows stronger enemies
    // therefore weighs more in the result.
    for (const Record& known : Tables::rows("skills")) {
        const int id = known["id"];
        const SkillKind* skill = models.skill(id);
        std::printf("%2d %-18s %2d mana, %2d s of cooldown, range %3.0f: %4.0f%% stronger\n", id, nameOf(known).c_str(),
                    skill->cost, skill->delay, skill->reach(), 100 * held(models, battles, id) / alone - 100);
        // Each line needs a calculation over all five battles. Flushing shows it at once, even if
        // the output goes to a pipe.
        std::fflush(stdout);
    }
}

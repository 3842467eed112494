#include <algorithm>
#include <cstdio>

#include "Campaigner.h"
#include "Tables.h"
#include "nameOf.h"

using namespace defence;

namespace {

constexpr int towers = 8, steps = 4;

struct Line {
    const char* type;
    int line;
};

constexpr Line lines[towers] = {{"Heaven", 1}, {"Heaven", 2}, {"Dark", 1},   {"Dark", 2},
                                {"Nature", 1}, {"Nature", 2}, {"Mortal", 1}, {"Mortal", 2}};

/// Returns eight equally strong heroes who build the towers in `chosen`. Only the first hero has the skill with the id
/// `skill`.
Element heroesIn(const Line (&chosen)[towers], int level, int skill = 0)
{
    constexpr double atk = 100, speed = 30, reach = 160;

    std::string list;
    for (int place = 1; place <= towers; ++place) {
        const Line& line = chosen[place - 1];
        const Record step =
            Tables::find("HeroUpgradeModelList", "hero_type", line.type, "sub_type", line.line, "class_level", level);
        const double range = reach + step["range"].real();
        list += "<hero><idx>" + std::to_string(place) + "</idx><hero_type>" + line.type + "</hero_type><sub_type>" +
                std::to_string(line.line) + "</sub_type><tower_level>" + std::to_string(level) + "</tower_level><atk>" +
                std::to_string(atk * step["atk"].real()) + "</atk><speed>" +
                std::to_string(speed * step["speed"].real()) + "</speed><range>" + std::to_string(range * range) +
                "</range><hero_atk>" + std::to_string(int(atk)) + "</hero_atk><skill_id>" +
                std::to_string(place == 1 ? skill : 0) + "</skill_id></hero>";
    }
    return Element::parse("<hero_list>" + list + "</hero_list>").root;
}

double held(const Models& models, const std::vector<Battle::Documents>& places, const Line (&chosen)[towers], int level,
            int skill = 0)
{
    constexpr double lives = 10, weakest = 0.01, strongest = 100;
    double sum = 0;
    for (Battle::Documents place : places) {
        place.heroes = heroesIn(chosen, level, skill);
        sum += strengthOf(models, place, skill > 0 ? castWell : leaveIt, lives, weakest, strongest);
    }
    return sum;
}

} // namespace

void measureTowers(const Models& models, const std::vector<Battle::Documents>& places)
{
    std::printf(
        "STRENGTH OF THE ENEMIES that eight towers of one kind can stop, in percent of what eight different towers "
        "can stop\n\nlevel      ");
    for (int level = 1; level <= steps; ++level) std::printf("  %4d", level);
    std::printf("\n");
    double mixed[steps];
    for (int level = 1; level <= steps; ++level) mixed[level - 1] = held(models, places, lines, level);
    for (const Line& line : lines) {
        Line same[towers];
        std::fill(std::begin(same), std::end(same), line);
        std::printf("%-7s %d", line.type, line.line);
        for (int level = 1; level <= steps; ++level)
            std::printf("  %4.0f", 100 * held(models, places, same, level) / mixed[level - 1]);
        std::printf("\n");
        std::fflush(stdout);
    }
    std::printf("\nDifferent towers stop this many times the enemies that they stop at level 1:");
    for (const double strength : mixed) std::printf("  %.2f", strength / mixed[0]);
    std::printf("\n");
}

void measureSkills(const Models& models, const std::vector<Battle::Documents>& places)
{
    constexpr int step = 2;

    const double alone = held(models, places, lines, step);
    std::printf(
        "SKILLS: how much stronger the enemies may be if one of eight heroes casts the skill at the right moment\n\n");
    for (const Record& known : Tables::rows("skills")) {
        const int id = known["id"];
        const SkillKind* skill = models.skill(id);
        std::printf("%2d %-18s %2d mana, %2d s of cooldown, range %3.0f: %4.0f%% stronger\n", id, nameOf(known).c_str(),
                    skill->cost, skill->delay, skill->reach(),
                    100 * held(models, places, lines, step, id) / alone - 100);
        std::fflush(stdout);
    }
}

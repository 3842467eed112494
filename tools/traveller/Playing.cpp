/*
 * Fights battles without a display, one frame at a time, and lets a caster act after each frame.
 * The simpler casters take what is ready, while castWell() compares skills by the harm that
 * worth() estimates. play() averages battles with consecutive seeds, and strengthOf() repeats it
 * with other enemy strengths to narrow down a range.
 */
#include "Playing.h"

#include <algorithm>
#include <cmath>

using namespace defence;

namespace {

/// Returns how much health a skill would take from the enemies around a point.
double worth(const Battle& battle, const Tower& tower, Point at)
{
    double sum = 0;
    battle.enemies().within(at, tower.skill->reach() * tower.skill->reach(), [&](int number) {
        const Enemy& enemy = battle.enemies()[number];
        double harm = 0;
        for (const Effect& effect : tower.skill->effects)
            harm += effect.atk * double(effect.hits.size()) * tower.hero.hero_atk *
                    enemy.kind->nature.share[std::size_t(powerOf(effect.ailment))] * (1 - enemy.kind->armor);
        // Harm beyond an enemy's health doesn't count: 500 against an enemy with 80 health left
        // adds 80.
        sum += std::min(harm, enemy.hp);
    });
    return sum;
}

} // namespace

void leaveIt(Battle&) {}

void castAll(Battle& battle)
{
    for (int tower = 0; tower < int(battle.towers().size()); ++tower) {
        const Enemy* first = battle.enemies().first();
        if (first && battle.canCast(tower)) battle.cast(tower, first->at);
    }
}

void castLate(Battle& battle)
{
    constexpr int looks = 24 * 3;
    if (battle.frames() % looks == 0) castAll(battle);
}

void castWell(Battle& battle)
{
    constexpr int thinks = 6;
    constexpr double hurry = 200;
    if (battle.frames() % thinks) return;
    int best = -1;
    Point place;
    double most = 0;
    for (int tower = 0; tower < int(battle.towers().size()); ++tower) {
        if (!battle.canCast(tower)) continue;
        const Tower& one = battle.towers()[tower];
        for (const int number : battle.enemies().walking()) {
            const Enemy& enemy = battle.enemies()[number];
            // Harm per mana, tripled if the enemy has less than 200 ahead: 300 harm at a cost of
            // 30 rates 10, or 30 in a hurry.
            const double value = worth(battle, one, enemy.at) / one.skill->cost * (enemy.ahead() < hurry ? 3 : 1);
            if (value <= most) continue;
            most = value;
            best = tower;
            place = enemy.at;
        }
    }
    if (best < 0) return;
    const Tower& one = battle.towers()[best];
    // Multiplying by the cost gives the harm back, still with the factor for hurry. With an attack
    // of 100, the limit is 200, so 67 harm is enough against a hurrying enemy. At full mana,
    // waiting gains nothing, so less will do.
    const bool crowded = most * one.skill->cost > 2 * one.hero.hero_atk;
    if (crowded || battle.mana() >= Battle::most_mana) battle.cast(best, place);
}

Result play(const Models& models, const Battle::Documents& documents, const Caster& caster, unsigned battles,
            unsigned first_seed)
{
    // Ten minutes at 24 frames a second. A battle that reaches this limit counts with the stars
    // and lives it has then.
    constexpr int most_frames = 24 * 60 * 10;

    Result result;
    for (unsigned seed = first_seed; seed < first_seed + battles; ++seed) {
        Battle battle(models, documents, seed);
        while (!battle.isOver() && battle.frames() < most_frames) {
            battle.frame();
            caster(battle);
        }
        result.stars += double(battle.stars()) / battles;
        result.lives += double(battle.lives()) / battles;
        result.seconds += battle.frames() / 24.0 / battles;
    }
    return result;
}

double strengthOf(const Models& models, Battle::Documents documents, const Caster& caster, double lives, double weak,
                  double strong)
{
    constexpr unsigned battles = 4;
    constexpr double near = 1.05;
    const std::string script = documents.script.text(), waves = script.substr(script.find('|'));

    // Bisects by ratio, so `weak` must be above 0: from 1 to 4, the first middle is 2, and five
    // rounds bring the ratio below 1.05. The rounds share their seeds, so only the strength
    // differs.
    while (strong / weak > near) {
        const double middle = std::sqrt(weak * strong);
        documents.script = Element::parse("<script>" + std::to_string(middle) + ",1" + waves + "</script>").root;
        const double lost = Battle::most_lives - play(models, documents, caster, battles).lives;
        (lost < lives ? weak : strong) = middle;
    }
    return std::sqrt(weak * strong);
}

// build/balance rise: measures whether the enemies of the first places grow as fast as the player.

#include <cmath>
#include <cstdio>
#include <map>

#include "Campaigner.h"

using namespace defence;

void measureRise(const Models& models, const Traveller::Habits& habits)
{
    constexpr int places = 12, lives = 3;
    constexpr double range = 20;

    /// The strength of the enemies, divided by the strength that would defeat the player. The keys are the place, the
    /// battle and the number of the simulation.
    std::map<int, std::map<int, std::map<int, double>>> met;
    for (int life = 1; life <= lives; ++life) {
        Traveller player(habits, life);
        player.before_battle = [&](const Record& stage) {
            if (stage["type"] != normal || stage["idx"] > easy_battles || stage["section_id"] > places) return;
            double& share = met[stage["section_id"]][stage["idx"]][life];
            if (share > 0) return; // measures only the first attempt at a battle
            const Battle::Documents documents = documentsOf(stage, player.session().world);
            double strength = 0, toll = 1;
            std::sscanf(documents.script.text().c_str(), "%lf,%lf", &strength, &toll);
            share = strength / strengthOf(models, documents, habits.caster, Battle::most_lives / toll, strength / range,
                                          strength * range);
        };
        while (player.session().player()["last_section"] <= places) player.playDay();
    }

    std::printf(
        "STRENGTH OF THE ENEMIES at the first attempt, in percent of the strength that would defeat the player\n\n"
        "battle  ");
    for (int idx = 1; idx <= easy_battles; ++idx) std::printf(" %4d", idx);
    std::printf("\n");
    for (const auto& [place, battles] : met) {
        std::printf("place %2d", place);
        for (const auto& [idx, shares] : battles) {
            double sum = 0;
            for (const auto& [life, share] : shares) sum += std::log(share) / double(shares.size());
            std::printf(" %4.0f", 100 * std::exp(sum));
        }
        std::printf("\n");
    }
}

// build/balance rise: measures whether a newcomer's heroes keep up with the enemies in the first twelve sections of
// the campaign.

#include <cmath>
#include <cstdio>
#include <map>

#include "Campaigner.h"

using namespace defence;

void measureRise(const Models& models)
{
    constexpr int sections = 12, runs = 3;
    constexpr double range = 20;

    /// The strength of the enemies, divided by the strength that would defeat the player. The keys are the section,
    /// the battle, and `run`, the number of the simulation.
    std::map<int, std::map<int, std::map<int, double>>> met;
    for (int run = 1; run <= runs; ++run) {
        Traveller player(newcomer, run);
        player.before_battle = [&](const Record& stage) {
            if (stage["type"] != normal || stage["idx"] > normal_battles || stage["section_id"] > sections) return;
            double& share = met[stage["section_id"]][stage["idx"]][run];
            if (share > 0) return; // measures only the first attempt at a battle
            const Battle::Documents documents = documentsOf(stage, player.session().world);
            double strength = 0, toll = 1;
            std::sscanf(documents.script.text().c_str(), "%lf,%lf", &strength, &toll);
            share = strength / strengthOf(models, documents, newcomer.caster, Battle::most_lives / toll,
                                          strength / range, strength * range);
        };
        while (player.session().player()["last_section"] <= sections) player.playDay();
    }

    std::printf(
        "STRENGTH OF THE ENEMIES at the first attempt, in percent of the strength that would defeat the player\n\n"
        "battle    ");
    for (int idx = 1; idx <= normal_battles; ++idx) std::printf(" %4d", idx);
    std::printf("\n");
    for (const auto& [section, battles] : met) {
        std::printf("section %2d", section);
        for (const auto& [idx, shares] : battles) {
            double sum = 0;
            for (const auto& [run, share] : shares) sum += std::log(share) / double(shares.size());
            std::printf(" %4.0f", 100 * std::exp(sum));
        }
        std::printf("\n");
    }
}

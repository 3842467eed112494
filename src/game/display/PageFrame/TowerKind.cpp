/*
 * Derives a tower's kind from a hero and finds the art for it by name.
 */
#include "game/display/PageFrame/TowerKind.h"

#include "game/data/bean/Hero.h"
#include "game/data/model/HeroModel.h"
#include "game/display/CDrovutil.h"
#include "platform/Classes.h"

TowerKind TowerKind::of(const Hero& hero, int branch)
{
    const auto model = hero.model();
    return {model ? CDrovutil::GetFrameIndexOnJob(model->type) : 0, branch,
            branch == A ? hero.sub_type1 : hero.sub_type2};
}

std::shared_ptr<Clip> TowerKind::draw() const
{
    // Symbols count from 0: job 2, branch B, level 3 gives `MCTower_1_b_2`. Any branch other than
    // B gives `_a_`.
    const std::string symbol =
        "MCTower_" + std::to_string(job - 1) + (branch == B ? "_b_" : "_a_") + std::to_string(level - 1);
    return Classes::hasArt(symbol) ? Classes::make(symbol) : nullptr;
}

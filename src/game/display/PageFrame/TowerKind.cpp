#include "game/display/PageFrame/TowerKind.h"

#include "game/data/bean/Hero.h"
#include "game/data/model/HeroModel.h"
#include "game/display/CDrovutil.h"
#include "platform/Classes.h"

TowerKind TowerKind::of(const Hero& hero, int line)
{
    const auto model = hero.model();
    return {model ? CDrovutil::GetFrameIndexOnJob(model->type) : 0, line, line == A ? hero.sub_type1 : hero.sub_type2};
}

std::shared_ptr<Clip> TowerKind::draw() const
{
    const std::string symbol =
        "MCTower_" + std::to_string(job - 1) + (line == B ? "_b_" : "_a_") + std::to_string(level - 1);
    return Classes::hasArt(symbol) ? Classes::make(symbol) : nullptr;
}

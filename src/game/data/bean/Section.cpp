/*
 * Answers questions about a section's stars, advanced stages and towers. Progress is stored as
 * strings with one digit per stage, which `digitAt` reads; `stars` translates stage numbers, which
 * start with 1, into places.
 */
#include "game/data/bean/Section.h"

#include <algorithm>

#include "game/data/AttackData.h"

namespace {

int digitAt(const std::string& digits, std::size_t place)
{
    // A missing or non-digit character counts as 0, so short strings are fine.
    return place < digits.size() && digits[place] >= '0' && digits[place] <= '9' ? digits[place] - '0' : 0;
}

} // namespace

void Section::setData(const Element& section)
{
    Bean::setData(section);
    const std::string sub_type = section.text("sub_type");
    // `sub_type` isn't in `nodes`, so it is unpacked here.
    for (std::size_t place = 0; place < types.size(); ++place) types[place] = digitAt(sub_type, place);
}

std::shared_ptr<const SectionModel> Section::model() const
{
    return AttackData::getSectionModel(section_id);
}
int Section::stars(int stage) const
{
    return stage >= 1 ? digitAt(stage_reward, std::size_t(stage - 1)) : 0;
}

int Section::getLastStageIdx() const
{
    // Stops at the first stage without stars: "33203" gives 3, although stage 5 has stars.
    int stage = 1;
    while (stage <= int(stage_reward.size()) && stars(stage) > 0) ++stage;
    return stage - 1;
}

int Section::chkAbleElite() const
{
    int sum = 0;
    for (int stage = 1; stage <= 10; ++stage) sum += stars(stage);
    return sum;
}

int Section::getCurStar() const
{
    int sum = 0;
    for (int stage = 1; stage <= int(stage_reward.size()); ++stage) sum += stars(stage);
    return sum;
}

int Section::lastAhIdx() const
{
    int last = 1;
    // Clearing a stage opens the next: "110" gives 3, "111" gives 4, and an empty string gives 1.
    for (int cleared = 0; cleared < 3; ++cleared)
        if (digitAt(ah_progress, std::size_t(cleared)) > 0) last = cleared + 2;
    return last;
}

int Section::GetValidTowerCount() const
{
    const auto all = heroes();
    return int(std::count_if(all.begin(), all.end(), [](int hero_id) { return hero_id != 0; }));
}

bool Section::getValidHero(int hero_id) const
{
    const auto all = heroes();
    return std::find(all.begin(), all.end(), hero_id) != all.end();
}

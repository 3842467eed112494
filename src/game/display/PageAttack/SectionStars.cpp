/*
 * Shows the stars won in a section and the two rewards for either its normal or its elite stages.
 * Rewards are numbered 1 to 4 through both halves: 1 and 2 are normal, 3 and 4 elite. Build works
 * out which reward comes next and stores its number with the section's id, and a tap on the button
 * sends both to AttackLogic. Build has to run again after a reward is taken, since the button and
 * the texts don't change by themselves.
 */
#include "game/display/PageAttack/SectionStars.h"

#include <algorithm>

#include "game/data/CReward.h"
#include "game/data/bean/Section.h"
#include "game/data/model/SectionModel.h"
#include "game/display/onTap.h"
#include "game/logic/AttackLogic.h"
#include "lib/L.h"

const Announce<SectionStars> announced;

namespace {

constexpr int stars_of_normal = 30, stars_of_stage = 3;

struct State {
    const char* text;
    std::uint32_t color;
};

constexpr State too_few{"UI_PAGE_ATTACK_TEXT_MSG_RECEIVE_DISABLE", 0xF12929};
constexpr State waits{"UI_PAGE_ATTACK_TEXT_MSG_RECEIVE_ENABLE", 0x0CFF00};
constexpr State was_taken{"UI_PAGE_ATTACK_TEXT_MSG_RECEIVE_DONE", 0xD6D6D5};

// `reward` must be from 1 to 4, as it isn't checked here.
int needed(const SectionModel& section, int reward)
{
    const int counts[] = {section.reward1_req_count, section.reward2_req_count, section.reward3_req_count,
                          section.reward4_req_count};
    return counts[reward - 1];
}

} // namespace

SectionStars::SectionStars(const ArtNode& art) : Clip(art)
{
    onTap(btn_reward, "btn_click1", [this] { AttackLogic::getSectionReward(section_id_, next_); });
}

void SectionStars::Build(const SectionModel& section, const Section* progress, bool elite, bool is_event)
{
    for (const char* star : {"insStar", "insSmallStar1", "insSmallStar2"})
        part<Panel>(star).setLook(is_event ? "icon-star-event" : "icon-star");
    // Number of the last reward taken in this half. Each half has its own counter.
    const int all = progress ? progress->getCurStar() : 0, taken = !progress ? 0
                                                                   : elite   ? progress->get_reward2
                                                                             : progress->get_reward;
    const int first = elite ? 3 : 1, before = elite ? stars_of_normal : 0;
    // The player's stars are one sum, and the first 30 count as normal. With 42 stars, the normal
    // half shows 30 and the elite half 12.
    const int own = elite ? std::max(0, all - stars_of_normal) : std::min(all, stars_of_normal);
    text_cur_star_point.setText(std::to_string(own) + "/" +
                                std::to_string(section.stage_count * stars_of_stage - stars_of_normal));
    section_id_ = section.id;
    // An elite counter of 0 leads to reward 3, a counter of 3 to reward 4, and a counter of 4 to
    // 5, which means that nothing is left.
    next_ = taken < first ? first : taken + 1;
    CReward gifts;
    for (std::size_t place = 0; place < rewards.cells().size(); ++place) {
        const int reward = first + int(place);
        const auto& gift = section.rewards[reward - 1];
        // A missing gift still adds a null entry, so that the next gift keeps its place.
        gifts.reward_list.push_back(gift && !gift->reward_list.empty() ? gift->reward_list.front() : nullptr);
        showState(place, section, reward, all, taken);
        // The requirement counts all stars of the section, but the elite half shows only its own:
        // 45 appears as 15.
        part<TextField>("text_need_star_point_" + std::to_string(place))
            .setText(std::to_string(needed(section, reward) - before));
    }
    rewards.Build(&gifts);
    // The range check has to come first. Once both elite rewards are taken, next_ is 5, and needed
    // would read past its four counts.
    btn_reward.enable(next_ <= first + 1 && all >= needed(section, next_));
}

void SectionStars::showState(std::size_t place, const SectionModel& section, int reward, int stars, int taken)
{
    // Taken is tested first, because a reward that was taken usually still has enough stars as
    // well.
    const State& state = taken >= reward ? was_taken : stars >= needed(section, reward) ? waits : too_few;
    auto& text = part<TextField>("text_state_acquire_" + std::to_string(place));
    text.setText(L::g(state.text));
    text.setColor(state.color);
}

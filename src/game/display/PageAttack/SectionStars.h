#pragma once

#include "game/display/Slot/CSlotAssetBundle.h"
#include "platform/Button.h"

struct Section;
struct SectionModel;

/// The stars of a section and the rewards for them: two for the normal stages, two for the elite stages. Rewards have
/// to be taken in their order.
class SectionStars : public Clip {
public:
    explicit SectionStars(const ArtNode& art);

    CSlotAssetBundle& rewards = part("rewards"); ///< pictures of the rewards; `AttackPage` adds the tooltips

    void Build(const SectionModel& section, const Section* progress, bool elite, bool is_event);

private:
    void tellState(std::size_t place, const SectionModel& section, int reward, int stars, int taken);

    TextField& text_cur_star_point = part("text_cur_star_point");
    Button& btn_reward = part("btn_reward");

    int section_id_ = 0;
    int next_ = 0; ///< number of the reward that the button collects
};

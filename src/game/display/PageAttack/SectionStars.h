#pragma once

#include "game/display/Slot/CSlotAssetBundle.h"
#include "platform/Button.h"

struct Section;
struct SectionModel;

/// The stars that the player has won in a section, and the rewards for them. There are two rewards for the stars of all
/// normal stages, and two for the stars of all elite stages. The player has to take the first reward before the second.
class SectionStars : public Clip {
public:
    explicit SectionStars(const ArtNode& art);

    CSlotAssetBundle& rewards = part("rewards"); ///< pictures of the rewards; `AttackPage` adds the tooltips

    void Build(const SectionModel& section, const Section* progress, bool elite, bool is_event);

private:
    void showState(std::size_t place, const SectionModel& section, int reward, int stars, int taken);

    TextField& text_cur_star_point = part("text_cur_star_point");
    Button& btn_reward = part("btn_reward");

    int section_id_ = 0;
    int next_ = 0; ///< number of the reward that the button collects
};

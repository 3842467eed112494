#pragma once

#include <array>
#include <memory>
#include <string>

#include "lib/Bean.h"

struct SectionModel;

/// The player's progress in a section of the map, and the towers in it.
struct Section : Bean<Section> {
    int section_id = 0;
    int get_reward = 0,       ///< last star reward taken for the normal stages: 1 or 2; 0 if none was taken
        get_reward2 = 0;      ///< last star reward taken for the elite stages: 3 or 4; 0 if none was taken
    std::string stage_reward; ///< one digit for each stage: the number of stars won
    /// Id of the hero on each tower place; 0 if there is no hero.
    int h1 = 0, h2 = 0, h3 = 0, h4 = 0, h5 = 0, h6 = 0, h7 = 0, h8 = 0;
    std::string name;
    std::string ah_progress; ///< one digit for each advanced stage: above 0 if it is cleared

    static constexpr auto nodes =
        fields<&Section::section_id, &Section::get_reward, &Section::get_reward2, &Section::stage_reward, &Section::h1,
               &Section::h2, &Section::h3, &Section::h4, &Section::h5, &Section::h6, &Section::h7, &Section::h8,
               &Section::name, &Section::ah_progress>();

    static constexpr int places = 8;

    std::array<int, places> types{}; ///< `sub_type`, one digit for each place: 1 for upgrade branch A, 2 for B

    void setData(const Element& section);
    std::shared_ptr<const SectionModel> model() const;
    std::array<int, places> heroes() const { return {h1, h2, h3, h4, h5, h6, h7, h8}; }
    int stars(int stage) const; ///< `stage` starts with 1

    int getLastStageIdx() const; ///< number of cleared stages before the first uncleared one
    int chkAbleElite() const;    ///< number of stars in the normal stages
    int getCurStar() const;
    int lastAhIdx() const; ///< the highest advanced stage that is open
    int GetValidTowerCount() const;
    bool getValidHero(int hero_id) const;
};

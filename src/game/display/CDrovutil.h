#pragma once

#include <cstdint>
#include <memory>
#include <string>

class CReward;
struct RewardObject;

namespace bean {
struct MirrinFriend;
}

/// What screens hand to each other and to the tutorial without keeping it in a store, and how values are written for
/// the player. A screen reads a field when it acts; nothing tells of changes.
class CDrovutil {
public:
    static CDrovutil& GetInst();

    int firstNextSection = 0; ///< 10: the move to a new section was announced
    int in_world_map = 0;     ///< where the world map leads back to
    int tower_set_state = 0;  ///< 1: a tower spot is chosen, 2: and a hero; 3: a tower is
    int inventory_tab = 0;
    int piece_select = 0;              ///< 1 while a piece or an equipment slot is selected
    int tower_upgrade_popup_state = 0; ///< 1 its list, 2 its detail panel

    std::shared_ptr<bean::MirrinFriend> inviteModel; ///< whom the player is asked about inviting

    /// The first thing that a reward holds; null when there is none.
    static std::shared_ptr<RewardObject> GetObjectFromReward(const CReward* reward);
    static std::shared_ptr<RewardObject> GetObjectWithCode(const std::string& code);

    static int Random(int low, int high);                       ///< both included
    static std::string ConvertTimeString(int seconds);          ///< 125 gives 00:02:05
    static std::string ConvertTimeMinSecString(int seconds);    ///< 125 gives 02:05; whole hours are dropped
    static std::string ConvertAgeString(double moment);         ///< 5 min ago; the day after a month
    static std::string ConvertTenThousand(std::int64_t amount); ///< 1500 gives 1K

    /// The frame of a thing or a hero: "slot" and 3 give "slot-3". A grade that has none gets the nearest one.
    static std::string lookOnGrade(const std::string& frame, int grade);
    static unsigned GetColorOnGrade(int grade);
    static std::string GetColorOnGradeHtml(int grade);
    static int GetFrameIndexOnJob(const std::string& hero_type);
    static std::string GetNameOnJobType(const std::string& hero_type);
    static std::string GetJobEnumString(int type);
    static std::string GetEquipTypeString(const std::string& slot);
};

#pragma once

#include <cstdint>
#include <memory>
#include <string>

class CReward;
struct RewardObject;

namespace bean {
struct MirrinFriend;
}

/// State that screens share with each other and with the tutorial, and functions that format values for the player.
/// Screens read a field when they need it; nothing notifies them of changes.
class CDrovutil {
public:
    static CDrovutil& GetInst();

    /// Whether the town still has to show a message about the player's first move to another section: 10 yes, 0 no.
    int firstNextSection = 0;
    int in_world_map = 0; ///< set to 2 when the player opens the world map from the town; never read
    /// What the player has selected in the town:
    /// - 0: nothing
    /// - 1: an empty place for a tower
    /// - 2: an empty place, and the hero to put there
    /// - 3: a tower
    int tower_set_state = 0;
    int inventory_tab = 0;
    int piece_select = 0;              ///< 1 if equipment is selected; also 1 for shards of equipment and heroes
    int tower_upgrade_popup_state = 0; ///< 1: the popup shows its list, 2: the details of a tower
    int cur_dungeon_level = 0;         ///< the dungeon floor that the player last tapped; 0 if none

    std::shared_ptr<bean::MirrinFriend> inviteModel; ///< the friend whom the player is asked to invite

    /// Returns the first thing in a reward, or null.
    static std::shared_ptr<RewardObject> GetObjectFromReward(const CReward* reward);
    static std::shared_ptr<RewardObject> GetObjectWithCode(const std::string& code);

    static int Random(int low, int high);                       ///< `low` and `high` are included
    static std::string ConvertTimeString(int seconds);          ///< 125 gives 00:02:05
    static std::string ConvertTimeMinSecString(int seconds);    ///< 125 gives 02:05; whole hours are dropped
    static std::string ConvertAgeString(double moment);         ///< returns "5 min ago", or the date after 30 days
    static std::string ConvertTenThousand(std::int64_t amount); ///< 1500 gives 1K, 999 gives 999

    /// Returns the name of the drawing for a grade: "slot" and 3 give "slot-3". Grades outside 1 to 6 get the nearest
    /// drawing.
    static std::string lookOnGrade(const std::string& frame, int grade);
    static unsigned GetColorOnGrade(int grade);
    static std::string GetColorOnGradeHtml(int grade);
    static int GetFrameIndexOnJob(const std::string& hero_type);
    static std::string GetNameOnJobType(const std::string& hero_type);
    static std::string GetJobEnumString(int type);
    static std::string GetEquipTypeString(const std::string& slot);
};

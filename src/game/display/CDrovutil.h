#pragma once

#include <cstdint>
#include <memory>
#include <string>

class CReward;
struct RewardObject;

/// Functions that format values for the player, and a note that the world map leaves for the town.
class CDrovutil {
public:
    static CDrovutil& GetInst();

    /// Whether the town still has to show a message about the player's first move to another section: 10 yes, 0 no.
    int firstNextSection = 0;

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
